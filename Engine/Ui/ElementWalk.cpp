/*
 * Walks a canvas's elements depth first and hands each graphic the transform, fade, clip and touch
 * state gathered on the way down. A walk can start at any rectangle, because StateIn first
 * rebuilds what the walk would have brought there from the canvas.
 */
#include "Engine/Ui/ElementWalk.h"

#include <glm/gtc/quaternion.hpp>
#include <glm/mat3x3.hpp>

#include "Engine/Scene/SceneObject.h"
#include "Engine/Ui/Canvas.h"
#include "Engine/Ui/CanvasGroup.h"
#include "Engine/Ui/Graphic.h"
#include "Engine/Ui/Raycaster.h"
#include "Engine/Ui/Rect.h"

namespace Engine {
namespace {

// An element that is turned out of the canvas's plane is shown as it looks from the front.
glm::mat3x2 ToParent(const Transform& transform) {
  const glm::mat3 axes = glm::mat3_cast(transform.LocalRotation());
  const glm::vec3& scale = transform.LocalScale();
  // Dropping z flattens the axes: a turn of 60° about y halves the width.
  return {glm::vec2(axes[0]) * scale.x, glm::vec2(axes[1]) * scale.y, glm::vec2(transform.LocalPosition())};
}

// The state is a copy, so what one child changes does not reach its siblings.
ElementState Enter(Rect& rect, ElementState state) {
  const Rect::Parts& parts = rect.GetParts();
  state.ToCanvas = state.ToCanvas * glm::mat3(ToParent(rect.Object().GetTransform()));
  if (parts.Group) {
    state.Alpha *= parts.Group->Alpha();
    state.BlocksTouches &= parts.Group->BlocksTouches();
  }
  // The nearest raycaster replaces those further up, while groups add up.
  if (parts.Raycaster) state.TouchedThrough = parts.Raycaster;
  if (rect.Clips()) {
    // Clips are kept in the canvas's space, so nested ones can be intersected directly.
    const Bounds seen = rect.Area().Changed(state.ToCanvas);
    state.Clip = state.Clip ? state.Clip->And(seen) : seen;
  }
  return state;
}

}  // namespace

bool ElementState::TakesTouches() const {
  return BlocksTouches && (!TouchedThrough || TouchedThrough->IsSwitchedOn());
}

void WalkElements(Rect& rect, const ElementState& state, ElementVisitor& visitor) {
  visitor.Enter(rect);
  // Its own graphics come before the children, and so lie behind them.
  for (Graphic* const graphic : rect.GetParts().Graphics) {
    if (graphic->IsSwitchedOn()) visitor.Visit(*graphic, state);
  }
  SceneObject& object = rect.Object();
  for (size_t i = 0; i < object.ChildCount(); ++i) {
    if (!object.Child(i).IsActive()) continue;
    Rect& child = Rect::Of(object.Child(i));
    if (!child.IsSortedCanvas()) WalkElements(child, Enter(child, state), visitor);
  }
  visitor.Leave(rect);
}

ElementState StateIn(Rect& rect) {
  Rect* const parent = rect.Parent();
  if (parent && !rect.IsSortedCanvas()) return Enter(rect, StateIn(*parent));
  // Transform and alpha stay neutral here, because the painted canvas carries its own place and
  // group alpha; counting them again would fade it twice. Touch settings have no such second
  // place, so they are asked for up the whole tree.
  ElementState state;
  state.BlocksTouches = CanvasGroup::BlocksTouches(rect.Object());
  state.TouchedThrough = Raycaster::Above(rect.Object());
  if (rect.Clips()) state.Clip = rect.Area();
  return state;
}

}  // namespace Engine
