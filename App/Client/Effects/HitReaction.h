#pragma once

#include "Engine/Motion/Tween.h"
#include "Engine/Scene/Component.h"

namespace Engine {
class Record;
}

namespace Varnholt::Client {

// A struck body flashes white, is squashed, squints and gives way for a moment. The component stands on the
// object that holds all models.
class HitReaction final : public Engine::Component {
 public:
  static const Engine::Record& Description();

  // `push` tells how far the body is thrown, and whither.
  void Play(const glm::vec3& push);
  // How far the body gives way. The code that places the view adds it.
  const glm::vec3& Shift() const { return _shift; }

 private:
  void OnCreated() override;
  void OnDisabled() override;
  void SetWhite(bool isWhite);
  void Squint(bool isHurt);

  // The usual eyes, and those that squint in their place. Not all faces have them.
  Engine::Ref<Engine::SceneObject> _eyes, _hurtEyes;
  glm::vec3 _size{1}, _shift{0};
  Engine::Tween _reaction;
};

}  // namespace Varnholt::Client
