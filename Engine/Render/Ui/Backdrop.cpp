#include "Engine/Render/Ui/Backdrop.h"

#include <algorithm>
#include <utility>

#include "Engine/Render/Gpu/DrawState.h"
#include "Engine/Render/Gpu/RenderTarget.h"

namespace Engine {
namespace {

// The smallest share of the screen that a panel may take up, and the lightest shade around it. Around a
// smaller panel, or in a lighter shade, one would see that the world stands still.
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

bool IsOpaque(const PaintedSlab& slab) {
  return slab.Face.Top.a >= 1 && slab.Face.Bottom.a >= 1 && slab.Softness == 0;
}

// Measures the panel as large as it will be once its window has grown.
bool IsLarge(const PaintedCanvas& canvas, const PaintedSlab& slab, const Bounds& screen) {
  return AreaOf(PixelsOf(canvas, {}, slab.Box)) >= LeastShare * AreaOf(screen);
}

// How far the shade behind a large panel has faded in. None without such a panel.
std::optional<float> FindShade(const PaintedCanvas& canvas, const Bounds& screen) {
  std::optional<float> shade;
  for (const PaintedShape& shape : canvas.Shapes) {
    const PaintedSlab* const slab = std::get_if<PaintedSlab>(&shape.What);
    if (!slab || shape.Clip) continue;
    const float alpha = shape.Alpha * canvas.Alpha;
    // A panel fades in together with its shade.
    if (shade && *shade >= alpha && IsOpaque(*slab) && IsLarge(canvas, *slab, screen)) return shade;
    if (IsShade(*slab, PixelsOf(canvas, shape, slab->Box), screen)) shade = alpha;
  }
  return std::nullopt;
}

// A copy costs a phone little; a second target of this size, with all its samples, costs it a frame.
void TakePicture(const RenderTarget& target, std::unique_ptr<Texture>& picture) {
  // A window may lack alpha, and then it cannot be copied into a texture that has some.
  if (!picture) picture = std::make_unique<Texture>(target.Size(), PixelFormat::Rgb8);
  target.CopyTo(*picture, {0, 0});
}

}  // namespace

Backdrop::Stage Backdrop::Follow(std::span<const PaintedCanvas* const> canvases, glm::ivec2 screenSize) {
  const std::optional<Window> last =
      std::exchange(_window, FindWindow(canvases, {{0, 0}, glm::vec2(screenSize)}));
  const bool isResized = _world && _world->Size() != screenSize;
  _stage = isResized && _window ? Stage::Open : FindStage(last);
  if (_stage < Stage::Covering) _windowPicture = nullptr;
  // The picture of the window fades one frame behind.
  _windowAlpha = _stage == Stage::Fading ? last->Share : 1;
  if (!_window || isResized) _world = nullptr;
  if (!_world || _stage == Stage::Covering) _hasWorld = false;
  return _stage;
}

std::optional<Backdrop::Window> Backdrop::FindWindow(std::span<const PaintedCanvas* const> canvases,
                                                     const Bounds& screen) {
  for (size_t i = canvases.size(); i-- > 0;) {
    if (const std::optional<float> shade = FindShade(*canvases[i], screen))
      return Window{canvases[i], *shade};
  }
  return std::nullopt;
}

Backdrop::Stage Backdrop::FindStage(const std::optional<Window>& last) const {
  if (!_window) return Stage::None;
  if (!last) return Stage::Opening;
  if (_window->Canvas != last->Canvas || _window->Share > last->Share) return Stage::Open;
  if (_stage == Stage::Closing) return Stage::Covering;
  if (_stage > Stage::Closing) return Stage::Fading;
  return _window->Share < last->Share && _window->Share > 0 ? Stage::Closing : Stage::Open;
}

std::vector<const PaintedCanvas*> Backdrop::Choose(std::span<const PaintedCanvas* const> canvases) {
  std::vector<const PaintedCanvas*> chosen(canvases.begin(), canvases.end());
  if (_stage == Stage::Closing) {
    _wholeWindow = *_window->Canvas;
    _wholeWindow.Alpha /= _window->Share;
    std::replace(chosen.begin(), chosen.end(), _window->Canvas, &std::as_const(_wholeWindow));
  } else if (_stage != Stage::Open) {
    std::erase(chosen, _window->Canvas);
  }
  return chosen;
}

void Backdrop::TakeWorld(const RenderTarget& target) {
  TakePicture(target, _world);
  _hasWorld = true;
}

void Backdrop::DrawWorld() const {
  DrawState{.TestsDepth = true}.Apply();
  _shader.Use();
  _shader.Set("alpha", 1.0f);
  _shader.Draw(*_world);
}

void Backdrop::TakeWindow(const RenderTarget& target) {
  TakePicture(target, _windowPicture);
}

void Backdrop::DrawWindow() const {
  DrawState{.Blending = Blend::Premultiplied}.Apply();
  _shader.Use();
  _shader.Set("alpha", _windowAlpha);
  _shader.Draw(*_windowPicture);
}

}  // namespace Engine
