#pragma once

#include <glm/vec2.hpp>
#include <vector>

#include "Engine/Core/Signal.h"

namespace Engine {

enum class TouchPhase { Began, Moved, Stationary, Ended, Cancelled };

struct Touch {
  int Finger;
  // In pixels from the bottom left.
  glm::vec2 Position;
  TouchPhase Phase;
};

// The fingers on the screen. Everyone reads the same list, and nobody can take a touch out of it: who wants
// to know whether something covers the place asks the interface.
class Touches {
 public:
  // Each finger once, in one phase. A tap that is shorter than a frame begins now and ends in the next one.
  const std::vector<Touch>& Current() const { return _current; }
  // Tells of each finger that comes down, before anybody else acts on it.
  Signal<Touch> Began{"Touch began"};

  // What the device tells, at any time between two frames.
  void Press(int finger, const glm::vec2& position) {
    _waiting.push_back({finger, position, TouchPhase::Began});
  }
  void Move(int finger, const glm::vec2& position) {
    _waiting.push_back({finger, position, TouchPhase::Moved});
  }
  void Release(int finger, const glm::vec2& position) {
    _waiting.push_back({finger, position, TouchPhase::Ended});
  }
  // The game is left, or something else takes the fingers.
  void CancelAll();

  void BeginFrame();

 private:
  std::vector<Touch> _current;
  std::vector<Touch> _waiting;
};

}  // namespace Engine
