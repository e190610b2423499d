#include "Engine/Ui/Rect.h"

#include <algorithm>
#include <utility>

#include "Engine/App/Application.h"
#include "Engine/Scene/Camera.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Canvas.h"
#include "Engine/Ui/CanvasGroup.h"
#include "Engine/Ui/CanvasPainter.h"
#include "Engine/Ui/Graphic.h"
#include "Engine/Ui/LayoutElement.h"
#include "Engine/Ui/LayoutGroup.h"
#include "Engine/Ui/Raycaster.h"

namespace Engine {

DESCRIBE_COMPONENT(Rect, _left, _right, _top, _bottom, _width, _height, _x, _y, _pivot, _fitsWidth,
                   _fitsHeight, _clips, _anchorMin, _anchorMax, _position, _extraSize);

Rect& Rect::Of(SceneObject& object) {
  if (Rect* const present = Find(object)) return *present;
  const glm::vec2 position(object.GetTransform().LocalPosition());
  Rect& added = object.Add<Rect>();
  added._position = position;
  // Its children have a parent now.
  added._isLaidOut = true;
  added.ForgetLayout();
  return added;
}

Rect* Rect::Find(const SceneObject& object) {
  // Nothing else places objects of the interface.
  return static_cast<Rect*>(object.GetTransform().GetPlacer());
}

void Rect::OnAdded() {
  Object().GetTransform().SetPlacer(this);
}

// Reading

glm::vec2 Rect::Size() {
  LayOut();
  return _size;
}

Bounds Rect::Area() {
  const glm::vec2 size = Size();
  return {-_pivot * size, (1.0f - _pivot) * size};
}

Bounds Rect::OnScreen() {
  const Canvas* const canvas = Canvas::Above(Object());
  const Camera* const camera = canvas && canvas->IsInWorld() ? Camera::Main() : nullptr;
  const Bounds area = Area();
  std::optional<Bounds> seen;
  for (const glm::vec2& corner : {area.Min, area.Max, {area.Min.x, area.Max.y}, {area.Max.x, area.Min.y}}) {
    const glm::vec3 point = Object().GetTransform().PointToWorld({corner, 0});
    const glm::vec2 pixel(camera ? camera->ToScreen(point) : point);
    if (!seen) seen = {pixel, pixel};
    seen = {glm::min(seen->Min, pixel), glm::max(seen->Max, pixel)};
  }
  return *seen;
}

// Changing

void Rect::SetAnchors(const glm::vec2& min, const glm::vec2& max) {
  ForgetStated();
  _anchorMin = min;
  _anchorMax = max;
  MarkLayoutDue();
}

void Rect::SetOffsets(const glm::vec2& min, const glm::vec2& max) {
  ForgetStated();
  _extraSize = max - min;
  _position = min + _pivot * _extraSize;
  MarkLayoutDue();
}

void Rect::SetPivot(const glm::vec2& pivot) {
  ForgetStated();
  _pivot = pivot;
  MarkLayoutDue();
}

void Rect::SetPosition(const glm::vec2& position) {
  ForgetStated();
  _position = position;
  MarkLayoutDue();
}

void Rect::SetSize(const glm::vec2& size) {
  SetLength(0, size.x);
  SetLength(1, size.y);
}

void Rect::SetLength(int axis, float length) {
  ForgetStated();
  Rect* const parent = Parent();
  // A group asks for stated lengths only.
  if (parent && parent->GetLayout()) _anchorMin[axis] = _anchorMax[axis] = 0.5f;
  Resize(axis, length, parent ? parent->Size()[axis] : 0);
  MarkLayoutDue();
}

void Rect::Resize(int axis, float length, float parentLength) {
  const float change = length - (_anchorMax - _anchorMin)[axis] * parentLength - _extraSize[axis];
  const float fixedPoint = IsStretched(axis) ? _pivot[axis] : _anchorMin[axis];
  _position[axis] += (_pivot[axis] - fixedPoint) * change;
  _extraSize[axis] += change;
}

void Rect::FillParent() {
  SetAnchors({0, 0}, {1, 1});
  SetOffsets({0, 0}, {0, 0});
}

void Rect::Cover(Rect& other) {
  Transform& own = Object().GetTransform();
  const Transform& target = other.Object().GetTransform();
  const glm::vec3 scale = own.Scale();
  SetSize(other.Size() * glm::vec2(target.Scale()) / glm::vec2(scale.x ? scale.x : 1, scale.y ? scale.y : 1));
  own.SetRotation(target.Rotation());
  const glm::vec3 offset =
      target.PointToWorld({other.Area().Center(), 0}) - own.PointToWorld({Area().Center(), 0});
  own.SetPosition(own.Position() + offset);
}

void Rect::ShiftChildren(const glm::vec2& shift) {
  for (size_t i = 0; i < Object().ChildCount(); ++i) {
    Rect& child = Of(Object().Child(i));
    child._shift = shift;
    child.Object().GetTransform().MarkChanged();
  }
}

// Layout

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
  // Its parent's group may have placed it.
  if (_isLaidOut) return;
  _screenScale.reset();
  const Canvas* const canvas = GetParts().Canvas;
  if (parent) {
    LayOutInParent(*parent);
  } else if (canvas && !canvas->IsInWorld()) {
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
  _screenScale = GetParts().Canvas->ScaleFactor();
  _size = pixels / *_screenScale;
  _place = _pivot * pixels;
}

void Rect::FinishLayout() {
  _isLaidOut = true;
  if (LayoutGroup* const layout = GetLayout()) layout->Arrange(*this);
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

// The tree

const Rect::Parts& Rect::GetParts() {
  const std::vector<std::unique_ptr<Component>>& components = Object().Components();
  for (; _knownComponents < components.size(); ++_knownComponents) {
    Component* const component = components[_knownComponents].get();
    if (Graphic* const graphic = dynamic_cast<Graphic*>(component)) {
      _parts.Graphics.push_back(graphic);
    } else if (LayoutGroup* const layout = dynamic_cast<LayoutGroup*>(component)) {
      _parts.Layout = layout;
    } else if (LayoutElement* const element = dynamic_cast<LayoutElement*>(component)) {
      _parts.Element = element;
    } else if (CanvasGroup* const group = dynamic_cast<CanvasGroup*>(component)) {
      _parts.Group = group;
    } else if (Raycaster* const raycaster = dynamic_cast<Raycaster*>(component)) {
      _parts.Raycaster = raycaster;
    } else if (Canvas* const canvas = dynamic_cast<Canvas*>(component)) {
      _parts.Canvas = canvas;
    }
  }
  return _parts;
}

LayoutGroup* Rect::GetLayout() {
  LayoutGroup* const layout = GetParts().Layout;
  return layout && layout->IsSwitchedOn() ? layout : nullptr;
}

Rect* Rect::Parent() {
  SceneObject* const parent = Object().Parent();
  if (!parent) return nullptr;
  if (Rect* const rect = Find(*parent)) return rect;
  return Canvas::Above(*parent) ? &Of(*parent) : nullptr;
}

bool Rect::IsSortedCanvas() {
  const Canvas* const canvas = GetParts().Canvas;
  return canvas && canvas->IsSorted();
}

Canvas* Rect::SortedCanvas() {
  Rect* rect = this;
  while (rect && !rect->IsSortedCanvas()) rect = rect->Parent();
  return rect ? rect->GetParts().Canvas : nullptr;
}

void Rect::Place(glm::vec3& localPosition, glm::vec3& localScale) {
  LayOut();
  if (_place) localPosition = {*_place + _shift, localPosition.z};
  if (_screenScale) localScale = glm::vec3(*_screenScale);
}

void Rect::Move(const glm::vec3& offset) {
  if (!_place) return;
  ForgetStated();
  *_place += glm::vec2(offset);
  Rect* const parent = Parent();
  if (!parent || !parent->GetLayout()) _position += glm::vec2(offset);
}

void Rect::OnMoved() {
  // A canvas is moved as a whole.
  if (!IsSortedCanvas()) MarkPaintDue();
}

void Rect::OnParentChanged() {
  ForgetLayout();
  if (Canvas* const canvas = GetParts().Canvas) canvas->GetPainter().MarkAllDue();
}

void Rect::OnChildrenChanged() {
  if (GetLayout()) MarkLayoutDue();
  if (Canvas* const canvas = SortedCanvas()) canvas->GetPainter().MarkAllDue();
}

void Rect::MarkLayoutDue() {
  // Where a group places the children, they hang on one another, and its own size may hang on them.
  Rect* top = this;
  for (Rect* parent = Parent(); parent && parent->GetLayout(); parent = parent->Parent()) top = parent;
  top->ForgetLayout();
  top->Object().GetTransform().MarkChanged();
  top->MarkPaintDue();
}

void Rect::MarkContentDue() {
  Rect* const parent = Parent();
  if (_fitsWidth || _fitsHeight || (parent && parent->GetLayout())) {
    MarkLayoutDue();
  } else {
    MarkPaintDue();
  }
}

void Rect::ForgetLayout() {
  if (!std::exchange(_isLaidOut, false)) return;
  for (size_t i = 0; i < Object().ChildCount(); ++i) {
    if (Rect* const child = Find(Object().Child(i))) child->ForgetLayout();
  }
}

void Rect::MarkPaintDue() {
  if (std::exchange(_isPaintDue, true)) return;
  if (Canvas* const canvas = SortedCanvas()) canvas->GetPainter().MarkDue(*this);
}

}  // namespace Engine
