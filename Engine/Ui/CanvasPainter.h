#pragma once

#include <vector>

#include "Engine/Ui/ElementWalk.h"
#include "Engine/Ui/Paint.h"

namespace Engine {

class Canvas;

// Keeps the list of shapes of a canvas up to date. What lies below a rectangle is one piece of the list, so a
// change that leaves the number of shapes alone repaints only that piece.
class CanvasPainter final : ElementVisitor {
 public:
  const PaintedCanvas& Paint(Canvas& canvas);

  void MarkDue(Rect& rect) {
    if (!_isAllDue) _due.push_back(&rect);
  }
  // Elements have come, gone or changed places.
  void MarkAllDue();

 private:
  void PaintAll(Rect& root);
  void Repaint(Rect& rect);
  void Enter(Rect& rect) override;
  void Visit(Graphic& graphic, const ElementState& state) override;
  void Leave(Rect& rect) override;

  PaintedCanvas _painted;
  bool _isAllDue = true;
  // Rectangles to repaint. When one is destroyed, everything becomes due, so this never holds one that is
  // gone.
  std::vector<Rect*> _due;

  // The shapes that are being painted, and where they go in the list.
  std::vector<PaintedShape> _shapes;
  size_t _first = 0;
};

}  // namespace Engine
