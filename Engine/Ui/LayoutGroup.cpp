#include "Engine/Ui/LayoutGroup.h"

#include <algorithm>
#include <cmath>

#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/LayoutElement.h"
#include "Engine/Ui/Rect.h"

namespace Engine {
namespace {

LayoutElement* ElementOf(Rect& child) {
  LayoutElement* const element = child.GetParts().Element;
  return element && element->IsSwitchedOn() ? element : nullptr;
}

// A box of this size whose upper left corner is so far right of and below that of the area.
Bounds BoxIn(const Bounds& area, const glm::vec2& before, const glm::vec2& size) {
  const glm::vec2 corner(area.Min.x + before.x, area.Max.y - before.y);
  return {{corner.x, corner.y - size.y}, {corner.x + size.x, corner.y}};
}

}  // namespace

DESCRIBE(Margins, Left, Top, Right, Bottom);
DESCRIBE(LayoutGroup, _padding, _horizontal, _vertical);
DESCRIBE_WITH(LineGroup, .Inherits<LayoutGroup>(), _spacing);
DESCRIBE_COMPONENT_WITH(HorizontalGroup, .Inherits<LineGroup>());
DESCRIBE_COMPONENT_WITH(VerticalGroup, .Inherits<LineGroup>());
DESCRIBE_COMPONENT_WITH(GridGroup, .Inherits<LayoutGroup>(), _cellSize, _spacing, _columns);

std::vector<Rect*> LayoutGroup::ChildrenOf(Rect& rect) {
  std::vector<Rect*> children;
  const SceneObject& object = rect.Object();
  for (size_t i = 0; i < object.ChildCount(); ++i) {
    if (!object.Child(i).IsActive()) continue;
    Rect& child = Rect::Of(object.Child(i));
    const LayoutElement* const element = ElementOf(child);
    if (!element || !element->IsFree()) children.push_back(&child);
  }
  return children;
}

float LayoutGroup::FreeShareBefore(int axis) const {
  return static_cast<float>(axis == 0 ? static_cast<int>(_horizontal) : static_cast<int>(_vertical)) / 2;
}

void LayoutGroup::MarkLayoutDue() {
  if (Rect* const rect = Rect::Find(Object())) rect->MarkLayoutDue();
}

// Lines

float LineGroup::WishedLength(Rect& rect, int axis, float width) {
  const std::vector<Rect*> children = ChildrenOf(rect);
  const float inner = width - Padding().Along(0);
  std::vector<glm::vec2> sizes(children.size(), glm::vec2(inner));
  if (axis == 1) Measure(children, 0, inner, sizes);
  float length = 0;
  for (size_t i = 0; i < children.size(); ++i) {
    const float wished = children[i]->WishedLength(axis, sizes[i].x);
    length = axis == _axis ? length + wished : std::max(length, wished);
  }
  return length + (axis == _axis ? GapsOf(children) : 0) + Padding().Along(axis);
}

float LineGroup::GapsOf(const std::vector<Rect*>& children) const {
  return children.empty() ? 0 : _spacing * static_cast<float>(children.size() - 1);
}

void LineGroup::Measure(const std::vector<Rect*>& children, int axis, float room,
                        std::vector<glm::vec2>& sizes) const {
  float left = room - GapsOf(children), shares = 0;
  for (size_t i = 0; i < children.size(); ++i) {
    const LayoutElement* const element = ElementOf(*children[i]);
    const bool fills = axis != _axis && children[i]->IsStretched(axis) && !(element && element->Asks(axis));
    sizes[i][axis] = fills ? room : children[i]->WishedLength(axis, axis == 0 ? room : sizes[i].x);
    left -= sizes[i][axis];
    if (element) shares += element->Share();
  }
  if (axis != _axis || shares <= 0) return;
  for (size_t i = 0; i < children.size(); ++i) {
    const LayoutElement* const element = ElementOf(*children[i]);
    if (!element) continue;
    const float length = sizes[i][axis] + left * element->Share() / shares;
    sizes[i][axis] = std::max({length, element->Min(axis), 0.0f});
  }
}

void LineGroup::Arrange(Rect& rect) {
  const std::vector<Rect*> children = ChildrenOf(rect);
  const Bounds area = Padding().Within(rect.Area());
  const glm::vec2 room = area.Size();
  std::vector<glm::vec2> sizes(children.size());
  for (const int axis : {0, 1}) Measure(children, axis, room[axis], sizes);

  float used = GapsOf(children);
  for (const glm::vec2& size : sizes) used += size[_axis];
  const int across = 1 - _axis;
  float next = (room[_axis] - used) * FreeShareBefore(_axis);
  for (size_t i = 0; i < children.size(); ++i) {
    glm::vec2 before;
    before[_axis] = next;
    before[across] = (room[across] - sizes[i][across]) * FreeShareBefore(across);
    children[i]->Put(BoxIn(area, before, sizes[i]));
    next += sizes[i][_axis] + _spacing;
  }
}

// Grids

void GridGroup::SetCellSize(const glm::vec2& size) {
  _cellSize = size;
  MarkLayoutDue();
}

size_t GridGroup::ColumnsIn(float width) const {
  if (_columns > 0) return static_cast<size_t>(_columns);
  const float step = std::max(_cellSize.x + _spacing.x, 1.0f);
  return static_cast<size_t>(std::max(1.0f, std::floor((width + _spacing.x + 0.01f) / step)));
}

float GridGroup::WishedLength(Rect& rect, int axis, float width) {
  const size_t count = ChildrenOf(rect).size();
  const size_t columns = axis == 0 && _columns <= 0 ? count : ColumnsIn(width - Padding().Along(0));
  const size_t cells =
      axis == 0 ? std::min(count, columns) : (count + columns - 1) / std::max<size_t>(columns, 1);
  const float gaps = cells > 0 ? _spacing[axis] * static_cast<float>(cells - 1) : 0;
  return static_cast<float>(cells) * _cellSize[axis] + gaps + Padding().Along(axis);
}

void GridGroup::Arrange(Rect& rect) {
  const std::vector<Rect*> children = ChildrenOf(rect);
  const Bounds area = Padding().Within(rect.Area());
  const float width = area.Size().x + Padding().Along(0);
  const size_t columns = std::min(ColumnsIn(area.Size().x), std::max<size_t>(children.size(), 1));
  const glm::vec2 step = _cellSize + _spacing;
  const glm::vec2 used(static_cast<float>(columns) * step.x - _spacing.x,
                       WishedLength(rect, 1, width) - Padding().Along(1));
  const glm::vec2 free = (area.Size() - used) * glm::vec2(FreeShareBefore(0), FreeShareBefore(1));
  for (size_t i = 0; i < children.size(); ++i) {
    const glm::vec2 cell(static_cast<float>(i % columns), static_cast<float>(i / columns));
    children[i]->Put(BoxIn(area, free + cell * step, _cellSize));
  }
}

}  // namespace Engine
