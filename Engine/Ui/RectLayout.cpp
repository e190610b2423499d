#include <algorithm>
#include <utility>

#include "Engine/App/Application.h"
#include "Engine/Ui/Canvas.h"
#include "Engine/Ui/Graphic.h"
#include "Engine/Ui/LayoutElement.h"
#include "Engine/Ui/LayoutGroup.h"
#include "Engine/Ui/Rect.h"

namespace Engine {

void Rect::ReadStated() {
  if (std::exchange(_isStatedRead, true)) return;
  ReadAxis(0, {_left, _right, _width, _x});
  ReadAxis(1, {_bottom, _top, _height, _y});
}

void Rect::ReadAxis(int axis, const Stated& stated) {
  const auto& [low, high, length, middle] = stated;
  if (!low && !high && !length && !middle) return;
  const bool isFitting = axis == 0 ? _fitsWidth : _fitsHeight;
  const bool isBetween = low && high && !length;
  const float pivot = _pivot[axis];
  if (isBetween || (!length && !isFitting)) {
    const float before = low.value_or(0), after = high.value_or(0);
    _extraSize[axis] = -before - after;
    _position[axis] = middle.value_or(0) + before + pivot * _extraSize[axis];
  } else {
    const float anchor = low ? 0 : high ? 1 : 0.5f;
    _anchorMin[axis] = _anchorMax[axis] = anchor;
    _extraSize[axis] = length.value_or(0);
    const float edge = low ? *low : high ? -*high : middle.value_or(0);
    _position[axis] = edge + (pivot - anchor) * _extraSize[axis];
  }
}

void Rect::ForgetStated() {
  ReadStated();
  _left = _right = _top = _bottom = _width = _height = _x = _y = std::nullopt;
}

void Rect::LayOut() {
  if (_isLaidOut) return;
  ReadStated();
  Rect* const parent = Parent();
  if (parent) parent->LayOut();
  // The parent's layout group may have placed this rectangle by now.
  if (_isLaidOut) return;
  _scale.reset();
  const Canvas* const canvas = GetParts().Canvas;
  if (parent) {
    LayOutInParent(*parent);
  } else if (canvas && !canvas->IsInWorld() && Object().Parent()) {
    // Not the template of a window: its copies lie on a canvas that has the screen's scale already.
    LayOutOnScreen();
  } else {
    FitContent(glm::vec2(0));
    _size = _extraSize;
    _place.reset();
  }
  FinishLayout();
}

void Rect::LayOutInParent(Rect& parent) {
  FitContent(parent._size);
  const glm::vec2 between = _anchorMax - _anchorMin;
  _size = between * parent._size + _extraSize;
  _place = (_anchorMin + _pivot * between - parent._pivot) * parent._size + _position;
}

void Rect::LayOutOnScreen() {
  const glm::vec2 pixels = Application::Current().GetScreen().Size;
  _scale = GetParts().Canvas->ScaleFactor();
  _size = pixels / *_scale;
  _place = _pivot * pixels;
}

void Rect::FinishLayout() {
  if (_shrinks) Shrink();
  _isLaidOut = true;
  if (LayoutGroup* const layout = GetLayout()) layout->Arrange(*this);
}

void Rect::Shrink() {
  const int axis = dynamic_cast<VerticalGroup*>(GetLayout()) ? 1 : 0;
  const float content = ContentLength(axis, _size.x);
  _scale = std::min(1.0f, _size[axis] / std::max(content, 1.0f));
  // In its own space, the rectangle has room for everything.
  if (*_scale > 0) _size /= *_scale;
}

void Rect::FitContent(const glm::vec2& parentSize) {
  if (_fitsWidth) Resize(0, ContentLength(0, 0), parentSize.x);
  if (!_fitsHeight) return;
  const float width = (_anchorMax - _anchorMin).x * parentSize.x + _extraSize.x;
  Resize(1, ContentLength(1, width), parentSize.y);
}

void Rect::Put(const Bounds& box) {
  _size = box.Size();
  _place = box.Min + _pivot * _size;
  FinishLayout();
}

float Rect::WishedLength(int axis, float width) {
  const LayoutElement* const element = GetParts().Element;
  const bool asks = element && element->IsSwitchedOn() && element->Asks(axis);
  if (!asks) return IsStretched(axis) ? ContentLength(axis, width) : _extraSize[axis];
  const float preferred = element->Preferred(axis);
  return std::max(element->Min(axis), preferred >= 0 ? preferred : ContentLength(axis, width));
}

float Rect::ContentLength(int axis, float width) {
  if (LayoutGroup* const layout = GetLayout()) return layout->WishedLength(*this, axis, width);
  float longest = 0;
  for (Graphic* const graphic : GetParts().Graphics) {
    longest = std::max(longest, graphic->WishedLength(axis, width));
  }
  return longest;
}

}  // namespace Engine
