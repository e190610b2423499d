/*
 * Combines the groups from an object up to the root of the tree, across canvases, and asks for a
 * repaint when a fade changes painted shapes. The touch and interaction flags are read when asked
 * for, so their setters mark nothing.
 */
#include "Engine/Ui/CanvasGroup.h"

#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Rect.h"

namespace Engine {
namespace {

template <class Visit>
void ForEachGroup(const SceneObject& object, const Visit& visit) {
  for (const SceneObject* at = &object; at; at = at->Parent()) {
    Rect* const rect = Rect::Find(*at);
    // An object without a rectangle or group is passed over, and the climb goes on.
    if (const CanvasGroup* const group = rect ? rect->GetParts().Group : nullptr) visit(*group);
  }
}

}  // namespace

DESCRIBE_COMPONENT(CanvasGroup, _alpha, _isInteractable, _blocksTouches);

void CanvasGroup::SetAlpha(float alpha) {
  if (alpha == _alpha) return;
  _alpha = alpha;
  Rect& rect = Rect::Of(Object());
  // A canvas with a list of its own fades as a whole, and its shapes stay as they are.
  if (!rect.IsSortedCanvas()) rect.MarkPaintDue();
}

float CanvasGroup::AlphaOf(const SceneObject& object) {
  float alpha = 1;
  // Two nested groups at 0.5 give 0.25.
  ForEachGroup(object, [&](const CanvasGroup& group) { alpha *= group._alpha; });
  return alpha;
}

bool CanvasGroup::IsInteractable(const SceneObject& object) {
  bool isInteractable = true;
  ForEachGroup(object, [&](const CanvasGroup& group) { isInteractable &= group._isInteractable; });
  return isInteractable;
}

bool CanvasGroup::BlocksTouches(const SceneObject& object) {
  bool blocks = true;
  // One group that is off is enough; without groups the answer stays true.
  ForEachGroup(object, [&](const CanvasGroup& group) { blocks &= group._blocksTouches; });
  return blocks;
}

}  // namespace Engine
