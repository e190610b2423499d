#pragma once

namespace Engine {
class Application;
}

namespace Varnholt {

// Tells the player when his progress cannot be saved for a while.
class SaveWarning {
 public:
  void OnFrame();

 private:
  bool _wasShown = false;
};

// The player closes the game. Who would lose progress is told so, and may still do it while he reads. Returns
// whether the game ends.
bool Leave(Engine::Application& application);

}  // namespace Varnholt
