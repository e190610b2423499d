#pragma once

#include <glm/vec2.hpp>
#include <optional>
#include <string>

namespace Engine {
class Application;
}

namespace Varnholt {

// A player who has heard it all before: lets everybody who talks go on, and closes what opens by itself.
class Listener {
 public:
  explicit Listener(Engine::Application& game) : _game(game) {}

  // In pixels: where a tap brings the next line. None while nobody talks.
  static std::optional<glm::vec2> FindTalk();
  // Called once a frame. Gives whether nobody talks. Throws when taps have long changed nothing.
  bool HearOut();

 private:
  Engine::Application& _game;
  std::optional<glm::vec2> _tapped;
  // When nobody talked for the last time. Empty before the first frame.
  std::optional<double> _quietTime;
};

// For errors: ", while ShopWindow is open", or nothing.
std::string TellOpenWindow();

}  // namespace Varnholt
