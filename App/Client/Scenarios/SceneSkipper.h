#pragma once

#include "Engine/Scene/Component.h"
#include "Engine/Ui/TouchHandlers.h"

namespace Engine {
class Record;
}

namespace Varnholt::Client {

// Lies over the screen while a scene is played. A tap goes on to its first word.
class SceneSkipper final : public Engine::Component, public Engine::PressHandler {
 public:
  static const Engine::Record& Description();

 private:
  void OnClicked(const Engine::Pointer& pointer) override;
};

}  // namespace Varnholt::Client
