#pragma once

#include <glm/vec2.hpp>

#include "App/Client/Input/Joystick.h"
#include "App/Common/Services/ManagerFactory.h"

namespace Engine {
class Keys;
}

namespace Varnholt::Client {

// Where the player wants to go, with whatever he has at hand: the stick, or the keys of a desk.
class InputManager final : public Common::IManager {
 public:
  void Init(Joystick* joystick, const Engine::Keys& keys) {
    _joystick = joystick;
    _keys = &keys;
  }

  // x to the right, y up; 1 long, or 0. However far the stick is pushed, the hero runs at full speed.
  glm::vec2 GetInput() const;
  Joystick* GetJoystick() const { return _joystick.Get(); }

 private:
  Engine::Ref<Joystick> _joystick;
  const Engine::Keys* _keys = nullptr;
};

}  // namespace Varnholt::Client
