#include "App/Client/Input/InputManager.h"

#include <glm/geometric.hpp>

#include "Engine/Input/Keys.h"

namespace Varnholt::Client {

glm::vec2 InputManager::GetInput() const {
  constexpr float deadZone = 1e-5f;
  const auto direction = [](const glm::vec2& input) {
    const float length = glm::length(input);
    return length > deadZone ? input / length : glm::vec2(0);
  };
  const glm::vec2 stick = _joystick ? direction(_joystick->Value()) : glm::vec2(0);
  if (stick != glm::vec2(0) || !_keys) return stick;
  const auto isHeld = [&](const char* letter, const char* arrow) {
    return static_cast<float>(_keys->IsHeld(letter) || _keys->IsHeld(arrow));
  };
  const glm::vec2 keys =
      direction({isHeld("d", "right") - isHeld("a", "left"), isHeld("w", "up") - isHeld("s", "down")});
  // While the player may not use the stick, the keys do not count either.
  return keys == glm::vec2(0) || !_joystick || _joystick->IsAvailable() ? keys : glm::vec2(0);
}

}  // namespace Varnholt::Client
