#pragma once

#include <glm/mat3x2.hpp>
#include <optional>

#include "Engine/Core/Bounds.h"

namespace Engine {

class Graphic;
class Raycaster;
class Rect;

// What an element has from all those above it on its canvas.
struct ElementState {
  // From the element's own space to the canvas's.
  glm::mat3x2 ToCanvas{1};
  float Alpha = 1;
  // Nothing outside of this is seen or touched.
  std::optional<Bounds> Clip;
  bool BlocksTouches = true;
  Raycaster* TouchedThrough = nullptr;

  bool TakesTouches() const;
};

class ElementVisitor {
 public:
  // Called before what is in the rectangle is visited, and after it.
  virtual void Enter(Rect& /*rect*/) {}
  virtual void Visit(Graphic& graphic, const ElementState& state) = 0;
  virtual void Leave(Rect& /*rect*/) {}

 protected:
  ~ElementVisitor() = default;
};

// Visits what is active in a rectangle, from back to front. Painting and touching both go this way, so that
// what is seen on top is touched first. Canvases with a place of their own in the order are left out.
void WalkElements(Rect& rect, const ElementState& state, ElementVisitor& visitor);

// The state of what is in the rectangle.
ElementState StateIn(Rect& rect);

}  // namespace Engine
