#pragma once

#include "App/DebugPages/GameProgressUpdater.h"
#include "Engine/Scene/Component.h"

namespace Engine {
class SceneObject;
}
namespace KW {
class DebugConsoleModule;
}

namespace Varnholt {

// Cheats and facts for those who make the game, in the debug console. Three quick taps in the upper left
// corner of the screen open it, or the key left of the 1. T gives the best sword. Builds for players are made
// without it.
class DebugProvider final : public Engine::Component {
 public:
  // Puts the console above everything else in the scene.
  static void AddTo(Engine::SceneObject& root);

 private:
  void OnCreated() override;
  void OnFrame() override;
  void Setup();

  KW::DebugConsoleModule* _console = nullptr;
  GameProgressUpdater _progress;
  bool _isSetUp = false;
};

}  // namespace Varnholt
