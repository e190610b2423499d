#pragma once

#include <glm/vec2.hpp>
#include <memory>

#include "Engine/Scene/Component.h"

namespace Engine {

class CanvasPainter;
class Record;
class Rect;
struct PaintedCanvas;

// What the interface is painted on. A canvas on the screen fills it and is laid out for 1080 × 1920 units,
// of which at least so many are always visible. One in the world is an object like others, and its rectangle
// states its size.
//
// 1. What is drawn later is touched first, and both follow from this order: lower sorting orders before
//    higher ones, then canvases in the world before those on the screen, then what is far in the world, then
//    the order of the tree.
//
// 2. A canvas below another belongs to it, unless it overrides the sorting: then it has a place in the order
//    of its own.
class Canvas final : public Component {
 public:
  static const Engine::Record& Description();

  Canvas();
  ~Canvas() override;

  // The nearest at the object or above it, inactive ones included, or null.
  static Canvas* Above(const SceneObject& object);

  // The outermost canvas that this one lies on, or this one itself.
  const Canvas& Root() const;
  bool IsInWorld() const { return Root()._isInWorld; }
  // Pixels to a unit, known also while the canvas is inactive. 1 in the world.
  float ScaleFactor() const;

  int SortingOrder() const { return _sortingOrder; }
  void SetSortingOrder(int order) { _sortingOrder = order; }

  // Whether it has a place in the order of its own.
  bool IsSorted() const { return _overrideSorting || !Above(); }
  Rect& GetRect() const;
  const PaintedCanvas& Paint();
  CanvasPainter& GetPainter() { return *_painter; }

 private:
  void OnAdded() override;
  void OnCreated() override;

  Canvas* Above() const;
  // The shapes on this canvas go from the list of one canvas to that of another.
  void ChangeLists();

  bool _isInWorld = false;
  bool _overrideSorting = false;
  int _sortingOrder = 0;
  glm::vec2 _referenceSize{1080, 1920};
  std::unique_ptr<CanvasPainter> _painter;
};

}  // namespace Engine
