#include "Engine/Ui/Rect.h"

#include <utility>

#include "Engine/Scene/Camera.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Canvas.h"
#include "Engine/Ui/CanvasGroup.h"
#include "Engine/Ui/CanvasPainter.h"
#include "Engine/Ui/Graphic.h"
#include "Engine/Ui/LayoutElement.h"
#include "Engine/Ui/LayoutGroup.h"
#include "Engine/Ui/Raycaster.h"
#include "Engine/Ui/TouchHandlers.h"

namespace Engine {

DESCRIBE_COMPONENT(Rect, _left, _right, _top, _bottom, _width, _height, _x, _y, _pivot, _fitsWidth,
                   _fitsHeight, _clips, _shrinks, _anchorMin, _anchorMax, _position, _extraSize);

Rect& Rect::Of(SceneObject& object) {
  if (Rect* const present = Find(object)) return *present;
  const glm::vec2 position(object.GetTransform().LocalPosition());
  Rect& added = object.Add<Rect>();
  added._position = position;
  // Marked as laid out, or ForgetLayout would pass over the children, who have a parent only now.
  added._isLaidOut = true;
  added.ForgetLayout();
  return added;
}

Rect* Rect::Find(const SceneObject& object) {
  // In the interface, only rectangles place objects.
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
  if (_place) *_place += position - _position;
  _position = position;
  Object().GetTransform().MarkChanged();
}

void Rect::SetSize(const glm::vec2& size) {
  SetLength(0, size.x);
  SetLength(1, size.y);
}

void Rect::SetLength(int axis, float length) {
  ForgetStated();
  Rect* const parent = Parent();
  // A layout group asks only for lengths that are stated, not for stretched ones.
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

void Rect::ShiftChildren(const glm::vec2& shift) {
  for (size_t i = 0; i < Object().ChildCount(); ++i) {
    Rect& child = Of(Object().Child(i));
    if (std::exchange(child._shift, shift) != shift) child.Object().GetTransform().MarkChanged();
  }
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
    } else if (dynamic_cast<PressHandler*>(component)) {
      _parts.PressHandler = component;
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
  if (_scale) localScale = glm::vec3(*_scale);
}

void Rect::Move(const glm::vec3& offset) {
  if (!_place) return;
  ForgetStated();
  *_place += glm::vec2(offset);
  Rect* const parent = Parent();
  if (!parent || !parent->GetLayout()) _position += glm::vec2(offset);
}

void Rect::OnMoved() {
  // A canvas with a list of its own is moved as a whole, without new shapes.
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
  const bool isFixed = !IsStretched(0) && !IsStretched(1) && !GetParts().Element;
  if (_fitsWidth || _fitsHeight || (parent && parent->GetLayout() && !isFixed)) {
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
