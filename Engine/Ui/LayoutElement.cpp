/*
 * Stores the sizes an object asks for and makes its rectangle's layout due at each call, even with
 * equal values.
 */
#include "Engine/Ui/LayoutElement.h"

#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Rect.h"

namespace Engine {

DESCRIBE_COMPONENT(LayoutElement, _minWidth, _minHeight, _preferredWidth, _preferredHeight, _share, _isFree);

// A negative length asks for nothing on that axis, while 0 counts as asked.
void LayoutElement::SetMinSize(const glm::vec2& size) {
  _minWidth = size.x;
  _minHeight = size.y;
  MarkLayoutDue();
}

void LayoutElement::SetPreferredSize(const glm::vec2& size) {
  _preferredWidth = size.x;
  _preferredHeight = size.y;
  MarkLayoutDue();
}

void LayoutElement::MarkLayoutDue() {
  if (Rect* const rect = Rect::Find(Object())) rect->MarkLayoutDue();
}

}  // namespace Engine
