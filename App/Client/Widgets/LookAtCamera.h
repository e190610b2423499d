#pragma once

#include "Engine/Scene/Component.h"

namespace Engine {
class Record;
}

namespace Varnholt::Client {

// Keeps its object, or another one, turned so that the player sees it from the front.
class LookAtCamera final : public Engine::Component {
 public:
  static const Engine::Record& Description();

 private:
  void OnFrame() override;

  Engine::Ref<Engine::SceneObject> _obj;
};

}  // namespace Varnholt::Client
