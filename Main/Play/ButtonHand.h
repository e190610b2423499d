#pragma once

#include <glm/vec2.hpp>
#include <string>

namespace Engine {
class Application;
}

namespace Varnholt {

// A finger that presses buttons, one a second, so that what they do can be seen.
class ButtonHand {
 public:
  explicit ButtonHand(Engine::Application& game) : _game(game) {}

  // Called once a frame, until the button has done what was wanted. `secondsHidden` is how long it may be
  // hidden for a good reason.
  void Press(const std::string& path, double secondsHidden = 0);
  void LetGo();

 private:
  Engine::Application& _game;
  double _lookTime = 0;
  // When the last button was pressed.
  double _pressTime = 0;
  glm::vec2 _point{0};
  bool _isPressing = false;
};

}  // namespace Varnholt
