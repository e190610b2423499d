#pragma once

#include <glm/vec2.hpp>

#include "Engine/Scene/Component.h"

namespace Engine {
class Record;
class Rect;
}  // namespace Engine

namespace Varnholt {

// A joystick that lies wherever a finger comes down outside of the interface.
class TestStick final : public Engine::Component {
 public:
  static const Engine::Record& Description();

  // x to the right, y up, at most 1 long.
  const glm::vec2& Value() const { return _value; }
  // In pixels: where the joystick lies, and how far the knob goes from there.
  glm::vec2 Place() const;
  float Reach() const;

 private:
  void OnFrame() override;
  void Hold(int finger, const glm::vec2& place);
  void Follow(const glm::vec2& finger);
  void LetGo();

  Engine::Ref<Engine::Rect> _knob;
  // -1 while no finger holds the stick.
  int _finger = -1;
  glm::vec2 _rest{0};
  glm::vec2 _value{0};
};

}  // namespace Varnholt
