#pragma once

#include <glm/vec2.hpp>
#include <vector>

#include "Engine/Core/Bounds.h"
#include "Engine/Scene/Component.h"
#include "Engine/Text/TextLayout.h"

namespace Engine {

class Record;
class Rect;

// Distances from the four edges, inwards.
struct Margins {
  static const Engine::Record& Description();

  float Left = 0, Top = 0, Right = 0, Bottom = 0;

  Bounds Within(const Bounds& box) const {
    return {box.Min + glm::vec2(Left, Bottom), box.Max - glm::vec2(Right, Top)};
  }
  // The margins at both ends of an axis together.
  float Along(int axis) const { return axis == 0 ? Left + Right : Top + Bottom; }

  friend bool operator==(const Margins&, const Margins&) = default;
};

// Places the children of its rectangle, in their order. Inactive ones leave no gap. A child may state its own
// width and height; where it does not, it is as long as its content along the group, and fills it across.
class LayoutGroup : public Component {
 public:
  static const Engine::Record& Description();

  // Those that a group of the rectangle places.
  static std::vector<Rect*> ChildrenOf(Rect& rect);

  const Margins& Padding() const { return _padding; }

  // How much room the children need on an axis.
  virtual float WishedLength(Rect& rect, int axis, float width) = 0;
  virtual void Arrange(Rect& rect) = 0;

 protected:
  LayoutGroup(HorizontalAlignment horizontal, VerticalAlignment vertical)
      : _horizontal(horizontal), _vertical(vertical) {}

  // How much of the free room lies before the children: on the left, or above.
  float FreeShareBefore(int axis) const;
  void MarkLayoutDue();

 private:
  void OnAdded() override { MarkLayoutDue(); }
  void OnSwitched() override { MarkLayoutDue(); }

  Margins _padding;
  HorizontalAlignment _horizontal;
  VerticalAlignment _vertical;
};

// One behind the other along an axis.
class LineGroup : public LayoutGroup {
 public:
  static const Engine::Record& Description();

  float WishedLength(Rect& rect, int axis, float width) override;
  void Arrange(Rect& rect) override;

 protected:
  LineGroup(int axis, HorizontalAlignment horizontal, VerticalAlignment vertical)
      : LayoutGroup(horizontal, vertical), _axis(axis) {}

 private:
  float GapsOf(const std::vector<Rect*>& children) const;
  // Finds the children's lengths on an axis. Heights come after widths.
  void Measure(const std::vector<Rect*>& children, int axis, float room, std::vector<glm::vec2>& sizes) const;

  int _axis;
  float _spacing = 0;
};

class HorizontalGroup final : public LineGroup {
 public:
  static const Engine::Record& Description();
  HorizontalGroup() : LineGroup(0, HorizontalAlignment::Center, VerticalAlignment::Middle) {}
};

class VerticalGroup final : public LineGroup {
 public:
  static const Engine::Record& Description();
  VerticalGroup() : LineGroup(1, HorizontalAlignment::Center, VerticalAlignment::Top) {}
};

// Cells of one size, row by row.
class GridGroup final : public LayoutGroup {
 public:
  static const Engine::Record& Description();
  GridGroup() : LayoutGroup(HorizontalAlignment::Center, VerticalAlignment::Top) {}

  const glm::vec2& CellSize() const { return _cellSize; }
  void SetCellSize(const glm::vec2& size);

  float WishedLength(Rect& rect, int axis, float width) override;
  void Arrange(Rect& rect) override;

 private:
  size_t ColumnsIn(float width) const;

  glm::vec2 _cellSize{100};
  glm::vec2 _spacing{0};
  // 0: as many as there is room for.
  int _columns = 0;
};

}  // namespace Engine
