#pragma once

#include <glm/gtc/quaternion.hpp>
#include <glm/vec3.hpp>

#include "KW/Pooling/MonoPoolableObject.h"

namespace Engine {
class Prefab;
class SceneObject;
}  // namespace Engine

namespace Varnholt::Client {

// A burst of particles that comes from the pool and goes back when it is over. It stands beside its emitter.
class EffectView final : public KW::MonoPoolableObject {
 public:
  static const Engine::Record& Description();

  // The prefab must have an EffectView at its root. The effect is at the parent's place and goes with it.
  static void Play(const Engine::Prefab& prefab, Engine::SceneObject& parent);
  // The effect stays there, whatever becomes of the one who plays it.
  static void PlayAt(const Engine::Prefab& prefab, const glm::vec3& position, const glm::quat& rotation);

  double EffectDuration() const;

 private:
  void DespawnAtEnd();
};

}  // namespace Varnholt::Client
