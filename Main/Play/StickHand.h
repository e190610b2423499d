#pragma once

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

namespace Engine {
class Application;
}

namespace Varnholt {

// A finger on the joystick.
class StickHand {
 public:
  explicit StickHand(Engine::Application& game) : _game(game) {}

  // `direction` is that of the stick: x to the right, y up, at most 1 long.
  void Push(const glm::vec2& direction);
  // Sends the hero straight to a place on the ground, x and z.
  void SteerTo(const glm::vec2& place);
  // Gives whether the finger had let go before.
  bool LetGo();

  // False while the hero travels.
  bool HasHero() const;
  // Where the hero is. Throws when there is none.
  glm::vec2 HeroPlace() const;

 private:
  Engine::Application& _game;
  // Where the finger is.
  glm::vec2 _place{0};
  bool _isHeld = false;
  // Where the hero last got on.
  glm::vec2 _lastPlace{0};
  double _lastMoveTime = 0;
};

inline glm::vec2 Ground(const glm::vec3& vector) {
  return {vector.x, vector.z};
}

}  // namespace Varnholt
