#include "Engine/Render/Ui/Backdrop.h"

#include <algorithm>

#include "Engine/Render/Gpu/DrawState.h"
#include "Engine/Ui/Paint.h"

namespace Engine {
namespace {

// Long enough for all that moves when a window opens.
constexpr int FramesToSettle = 20;
// Of the screen. Around a smaller panel, or in a lighter shade, one would see that the world stands still.
constexpr float LeastShare = 0.25f;
constexpr float LeastShade = 0.5f;

float AreaOf(const Bounds& bounds) {
  return bounds.IsEmpty() ? 0 : bounds.Size().x * bounds.Size().y;
}

Bounds PixelsOf(const PaintedCanvas& canvas, const PaintedShape& shape, const Bounds& box) {
  const glm::mat3x2 place{glm::vec2(canvas.Place[0]), glm::vec2(canvas.Place[1]), glm::vec2(canvas.Place[3])};
  return box.Changed(place * glm::mat3(shape.ToCanvas));
}

bool IsShade(const PaintedSlab& slab, float alpha, const Bounds& pixels, const Bounds& screen) {
  return alpha * std::min(slab.Face.Top.a, slab.Face.Bottom.a) >= LeastShade &&
         AreaOf(pixels.And(screen)) >= AreaOf(screen);
}

bool IsOpaque(const PaintedSlab& slab, float alpha) {
  return alpha >= 1 && slab.Face.Top.a >= 1 && slab.Face.Bottom.a >= 1 && slab.Softness == 0;
}

// Without rim and rounded corners.
Bounds FindInside(const PaintedSlab& slab) {
  const float edge = 1 + std::max({slab.Radius, slab.RimSide, slab.RimTop, slab.RimBottom});
  return {slab.Box.Min + edge, slab.Box.Max - edge};
}

// The first large panel that lies on a shade.
std::optional<LargePanel> FindPanelIn(const PaintedCanvas& canvas, const Bounds& screen) {
  bool isShaded = false;
  for (size_t i = 0; i < canvas.Shapes.size(); ++i) {
    const PaintedShape& shape = canvas.Shapes[i];
    const PaintedSlab* const slab = std::get_if<PaintedSlab>(&shape.What);
    if (!slab || shape.Clip) continue;
    const float alpha = shape.Alpha * canvas.Alpha;
    const Bounds inside = PixelsOf(canvas, shape, FindInside(*slab)).And(screen);
    if (isShaded && IsOpaque(*slab, alpha) && AreaOf(inside) >= LeastShare * AreaOf(screen))
      return LargePanel{0, i, {glm::ceil(inside.Min), glm::floor(inside.Max)}};
    isShaded |= IsShade(*slab, alpha, PixelsOf(canvas, shape, slab->Box), screen);
  }
  return std::nullopt;
}

std::optional<LargePanel> FindFrontPanel(std::span<const PaintedCanvas* const> canvases,
                                         const Bounds& screen) {
  for (size_t i = canvases.size(); i-- > 0;) {
    std::optional<LargePanel> panel = FindPanelIn(*canvases[i], screen);
    if (!panel) continue;
    panel->Canvas = i;
    return panel;
  }
  return std::nullopt;
}

}  // namespace

const LargePanel* Backdrop::FindPanel(std::span<const PaintedCanvas* const> canvases, glm::ivec2 screenSize) {
  const std::optional<LargePanel> panel = FindFrontPanel(canvases, {{0, 0}, glm::vec2(screenSize)});
  _stillFrames = panel && panel == _panel ? _stillFrames + 1 : 0;
  _panel = panel;
  if (_stillFrames >= FramesToSettle) return &*_panel;
  _picture = nullptr;
  return nullptr;
}

void Backdrop::Draw() const {
  DrawState{}.Apply();
  _shader.Use();
  for (const Bounds& part : _panel->Around(glm::vec2(_picture->Size()))) {
    ClipTo(glm::ivec2(part.Min), glm::ivec2(part.Size()));
    _shader.Draw(*_picture);
  }
  EndClip();
}

}  // namespace Engine
