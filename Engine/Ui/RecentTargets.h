#pragma once

#include <deque>
#include <glm/vec2.hpp>
#include <vector>

#include "Engine/Core/Bounds.h"

namespace Engine {

class Canvas;
class Component;

// What a finger would have pressed lately, at each point of the screen.
class RecentTargets {
 public:
  // Called once a frame with all canvases, from back to front. What is older than `since` is forgotten.
  void Record(const std::vector<Canvas*>& canvases, double now, double since);
  void Forget() { _moments.clear(); }

  // Since when a finger at the point would have pressed this one all the time, as far as is known. `now` if
  // it would not.
  double PressedSince(const glm::vec2& pixel, const Component& pressed, double now) const;

 private:
  struct Target {
    Bounds OnScreen;
    // The component that takes the press, or null.
    const Component* PressHandler;
  };
  struct Moment {
    double Time;
    // From back to front.
    std::vector<Target> Targets;
  };
  class TargetFinder;

  std::deque<Moment> _moments;
};

}  // namespace Engine
