/*
 * Follows one finger at a time and turns its distance from the stick's centre into a value at most
 * 1 long. Hold moves the stick under the finger, Follow updates the value and the knob, and LetGo
 * puts both back. Between touches the value is zero.
 */
#include "Main/TestScene/TestStick.h"

#include <glm/geometric.hpp>

#include "Engine/App/Application.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Rect.h"

namespace Varnholt {

using Engine::Rect;
using Engine::TouchPhase;

DESCRIBE_COMPONENT(TestStick, _knob);

glm::vec2 TestStick::Place() const {
  return Rect::Of(Object()).OnScreen().Center();
}

float TestStick::Reach() const {
  // Half the difference of the widths, so that the knob's edge just meets the stick's: widths of
  // 200 and 80 give 60.
  return (Rect::Of(Object()).OnScreen().Size().x - _knob->OnScreen().Size().x) / 2;
}

void TestStick::OnFrame() {
  Engine::Application& application = Engine::Application::Current();
  for (const Engine::Touch& touch : application.GetTouches().Current()) {
    // While a finger holds the stick, others that come down are ignored.
    if (touch.Phase == TouchPhase::Began && _finger < 0) {
      const std::vector<Engine::SceneObject*> hits = application.GetInterface().HitsAt(touch.Position);
      // Touches whose first hit is some other part of the interface are left to it.
      const bool isFree = hits.empty() || hits.front() == &Object() || hits.front()->IsBelow(Object());
      if (isFree) Hold(touch.Finger, touch.Position);
    } else if (touch.Finger == _finger) {
      const bool isOver = touch.Phase == TouchPhase::Ended || touch.Phase == TouchPhase::Cancelled;
      isOver ? LetGo() : Follow(touch.Position);
    }
  }
}

void TestStick::Hold(int finger, const glm::vec2& place) {
  _finger = finger;
  // Has to be read before the stick moves, as Place gives where it lies now.
  _rest = Place();
  Object().GetTransform().SetPosition({place, 0});
}

void TestStick::Follow(const glm::vec2& finger) {
  const glm::vec2 way = (finger - Place()) / Reach();
  // Shorter ways stay as they are, longer ones are cut to 1: (3, 4) becomes (0.6, 0.8).
  _value = way / std::max(1.0f, glm::length(way));
  _knob->Object().GetTransform().SetPosition({Place() + _value * Reach(), 0});
}

void TestStick::LetGo() {
  _finger = -1;
  _value = {0, 0};
  Object().GetTransform().SetPosition({_rest, 0});
  // The stick has to be back first, because Place then gives the centre at rest for the knob.
  _knob->Object().GetTransform().SetPosition({Place(), 0});
}

}  // namespace Varnholt
