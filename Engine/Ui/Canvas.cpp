/*
 * Finds the canvases around an object by climbing its parents, and lets the outermost one decide
 * the scale and whether the whole nest is in the world. Each canvas owns a painter that keeps its
 * shapes, and adding a canvas makes the layout and the lists up the tree due.
 */
#include "Engine/Ui/Canvas.h"

#include <algorithm>

#include "Engine/App/Application.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/CanvasPainter.h"
#include "Engine/Ui/Rect.h"

namespace Engine {

DESCRIBE_COMPONENT(Canvas, _isInWorld, _overrideSorting, _sortingOrder, _referenceSize);

Canvas::Canvas() : _painter(std::make_unique<CanvasPainter>()) {}
Canvas::~Canvas() = default;

Canvas* Canvas::Above(const SceneObject& object) {
  for (const SceneObject* at = &object; at; at = at->Parent()) {
    Rect* const rect = Rect::Find(*at);
    if (Canvas* const canvas = rect ? rect->GetParts().Canvas : at->Find<Canvas>()) return canvas;
  }
  return nullptr;
}

Canvas* Canvas::Above() const {
  const SceneObject* const parent = Object().Parent();
  return parent ? Above(*parent) : nullptr;
}

const Canvas& Canvas::Root() const {
  const Canvas* canvas = this;
  while (const Canvas* const above = canvas->Above()) canvas = above;
  return *canvas;
}

float Canvas::ScaleFactor() const {
  if (IsInWorld()) return 1;
  // The outermost reference size counts, not that of a nested canvas. At 1080 × 2400 pixels the
  // scales are 1 and 1.25; the smaller keeps all 1080 units of width in view.
  const glm::vec2 scales = Application::Current().GetScreen().Size / Root()._referenceSize;
  return std::min(scales.x, scales.y);
}

void Canvas::ChangeLists() {
  // Lists further up hold pieces by position, so they are rebuilt too.
  for (Canvas* canvas = this; canvas; canvas = canvas->Above()) canvas->_painter->MarkAllDue();
}

Rect& Canvas::GetRect() const {
  return Rect::Of(Object());
}

const PaintedCanvas& Canvas::Paint() {
  return _painter->Paint(*this);
}

void Canvas::OnAdded() {
  if (Rect* const rect = Rect::Find(Object())) rect->MarkLayoutDue();
  ChangeLists();
}

void Canvas::OnCreated() {
  Application::Current().GetInterface().Add(*this);
}

}  // namespace Engine
