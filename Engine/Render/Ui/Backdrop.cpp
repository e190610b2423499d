#include "Engine/Render/Ui/Backdrop.h"

#include <algorithm>

#include "Engine/Render/Gpu/DrawState.h"
#include "Engine/Render/Gpu/RenderTarget.h"
#include "Engine/Ui/Paint.h"

namespace Engine {
namespace {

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

bool IsShade(const PaintedSlab& slab, const Bounds& pixels, const Bounds& screen) {
  return std::min(slab.Face.Top.a, slab.Face.Bottom.a) >= LeastShade &&
         AreaOf(pixels.And(screen)) >= AreaOf(screen);
}

// Once it has faded in.
bool IsOpaque(const PaintedSlab& slab) {
  return slab.Face.Top.a >= 1 && slab.Face.Bottom.a >= 1 && slab.Softness == 0;
}

// As large as it will be once the window has grown.
bool IsLarge(const PaintedCanvas& canvas, const PaintedSlab& slab, const Bounds& screen) {
  return AreaOf(PixelsOf(canvas, {}, slab.Box)) >= LeastShare * AreaOf(screen);
}

// How much of the shade is there that lies behind a large panel.
std::optional<float> FindShade(const PaintedCanvas& canvas, const Bounds& screen) {
  std::optional<float> shade;
  for (const PaintedShape& shape : canvas.Shapes) {
    const PaintedSlab* const slab = std::get_if<PaintedSlab>(&shape.What);
    if (!slab || shape.Clip) continue;
    const float alpha = shape.Alpha * canvas.Alpha;
    // They fade in together.
    if (shade && *shade >= alpha && IsOpaque(*slab) && IsLarge(canvas, *slab, screen)) return shade;
    if (IsShade(*slab, PixelsOf(canvas, shape, slab->Box), screen)) shade = alpha;
  }
  return std::nullopt;
}

std::optional<float> FindFrontShade(std::span<const PaintedCanvas* const> canvases, const Bounds& screen) {
  for (size_t i = canvases.size(); i-- > 0;) {
    if (const std::optional<float> shade = FindShade(*canvases[i], screen)) return shade;
  }
  return std::nullopt;
}

}  // namespace

bool Backdrop::IsNeeded(std::span<const PaintedCanvas* const> canvases, glm::ivec2 screenSize) {
  const std::optional<float> last =
      std::exchange(_shade, FindFrontShade(canvases, {{0, 0}, glm::vec2(screenSize)}));
  const bool wasLeaving = _isLeaving;
  if (_shade != last) _isLeaving = _shade && last && *_shade < *last;
  if (!_shade || (_picture && _picture->Size() != screenSize)) _picture = nullptr;
  if (!_picture || (_isLeaving && !wasLeaving)) _hasPicture = false;
  return _shade.has_value();
}

// A copy costs a phone little; a second target of this size, with all its samples, costs it a frame.
void Backdrop::TakePicture(const RenderTarget& world) {
  // Windows may lack alpha, and it must not be asked for what is not there.
  if (!_picture) _picture = std::make_unique<Texture>(world.Size(), PixelFormat::Rgb8);
  world.CopyTo(*_picture, {0, 0});
  _hasPicture = true;
}

void Backdrop::Draw() const {
  DrawState{.TestsDepth = true}.Apply();
  _shader.Use();
  _shader.Draw(*_picture);
}

}  // namespace Engine
