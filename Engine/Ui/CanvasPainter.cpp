/*
 * Paints either the whole list or only the pieces of changed rectangles, by walking the elements
 * and recording where each rectangle's shapes begin and how many there are. Those records hold
 * only while the counts stay the same, so a changed count falls back to painting everything. The
 * revision rises only when shapes were painted.
 */
#include "Engine/Ui/CanvasPainter.h"

#include <glm/mat3x3.hpp>
#include <utility>

#include "Engine/Scene/SceneObject.h"
#include "Engine/Ui/Canvas.h"
#include "Engine/Ui/CanvasGroup.h"
#include "Engine/Ui/Graphic.h"
#include "Engine/Ui/Rect.h"

namespace Engine {

const PaintedCanvas& CanvasPainter::Paint(Canvas& canvas) {
  const SceneObject& object = canvas.Object();
  _painted.Place = object.GetTransform().ToWorld();
  _painted.IsInWorld = canvas.IsInWorld();
  _painted.Alpha = CanvasGroup::AlphaOf(object);
  // Place and alpha are fresh by now, so a canvas that only moves or fades keeps its shapes and
  // revision.
  if (!_isAllDue && _due.empty()) return _painted;

  // The list is taken out first, because a repaint may call MarkAllDue, which clears it. A
  // rectangle already painted with one above it has lost its flag and is skipped.
  for (Rect* const rect : std::exchange(_due, {})) {
    if (!_isAllDue && rect->_isPaintDue) Repaint(*rect);
  }
  if (_isAllDue) PaintAll(canvas.GetRect());
  ++_painted.Revision;
  return _painted;
}

void CanvasPainter::MarkAllDue() {
  _isAllDue = true;
  _due.clear();
}

void CanvasPainter::PaintAll(Rect& root) {
  _first = 0;
  std::swap(_shapes, _painted.Shapes);
  _shapes.clear();
  WalkElements(root, StateIn(root), *this);
  std::swap(_shapes, _painted.Shapes);
  _isAllDue = false;
  _due.clear();
}

void CanvasPainter::Repaint(Rect& rect) {
  rect._isPaintDue = false;
  if (!rect.Object().IsActiveInTree()) return;
  const size_t count = rect._shapeCount;
  _first = rect._firstShape;
  _shapes.clear();
  WalkElements(rect, StateIn(rect), *this);
  // With 3 shapes from index 5, new ones replace 5 to 7. A fourth would shift all that follow.
  if (_shapes.size() != count) return MarkAllDue();
  std::move(_shapes.begin(), _shapes.end(), _painted.Shapes.begin() + static_cast<ptrdiff_t>(_first));
}

void CanvasPainter::Enter(Rect& rect) {
  rect._isPaintDue = false;
  rect._firstShape = _first + _shapes.size();
}

void CanvasPainter::Visit(Graphic& graphic, const ElementState& state) {
  const size_t first = _shapes.size();
  graphic.Paint(graphic.GetRect().Area(), _shapes);
  for (size_t i = first; i < _shapes.size(); ++i) {
    PaintedShape& shape = _shapes[i];
    shape.ToCanvas = state.ToCanvas * glm::mat3(shape.ToCanvas);
    shape.Alpha *= state.Alpha;
    shape.Greyness = graphic.Greyness();
    shape.Clip = state.Clip;
  }
}

void CanvasPainter::Leave(Rect& rect) {
  // Children have been walked by now, so their shapes are counted too.
  rect._shapeCount = _first + _shapes.size() - rect._firstShape;
}

}  // namespace Engine
