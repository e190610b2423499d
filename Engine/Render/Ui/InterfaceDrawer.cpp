#include "Engine/Render/Ui/InterfaceDrawer.h"

#include "Engine/Render/Gpu/RenderTarget.h"
#include "Engine/Render/RenderTexture.h"
#include "Engine/Render/Ui/Paper.h"
#include "Engine/Ui/Paint.h"

namespace Engine {
namespace {

// Pixels for each unit. Below this, a whole window is smaller than a letter.
constexpr float SmallestScale = 0.02f;
// The depth from one shape to the next: enough for a depth buffer to tell them apart, and for 30,000 of them.
constexpr float DepthStep = 1.0f / 16384;

std::optional<Bounds> FindClip(const PaintedShape& shape, const Paper& canvas) {
  if (!shape.Clip) return std::nullopt;
  const Bounds clip = canvas.Cover(*shape.Clip);
  return Bounds{glm::round(clip.Min), glm::round(clip.Max)};
}

}  // namespace

void InterfaceDrawer::Prepare(std::span<const PaintedCanvas* const> canvases, const glm::mat4& worldToClip,
                              glm::ivec2 screenSize) {
  float depth = 1;
  for (const PaintedCanvas* const canvas : canvases) {
    const Paper paper{canvas->ToPixels(worldToClip, screenSize)};
    for (const PaintedShape& shape : canvas->Shapes) {
      const Paper ownPaper{paper.ToPixels * glm::mat3(shape.ToCanvas), shape.Alpha * canvas->Alpha,
                           shape.Greyness, FindClip(shape, paper), depth -= DepthStep};
      // A window that opens grows from nothing, and at first there is nothing to see.
      if (ownPaper.PixelsPerUnit() >= SmallestScale) Paint(shape, ownPaper);
    }
  }
  // The player may scroll to icons that are still out of sight.
  for (const auto& [sprite, width] : std::exchange(_unseenIcons, {})) _icons.Find(sprite, width);
}

void InterfaceDrawer::Paint(const PaintedShape& shape, const Paper& paper) {
  if (const PaintedSlab* const slab = std::get_if<PaintedSlab>(&shape.What)) {
    _slabs.Paint(*slab, paper, _queue);
  } else if (const PaintedText* const text = std::get_if<PaintedText>(&shape.What)) {
    _texts.Paint(*text, paper, _queue);
  } else {
    Paint(std::get<PaintedPicture>(shape.What), paper);
  }
}

void InterfaceDrawer::Paint(const PaintedPicture& picture, const Paper& paper) {
  if (picture.Icon) {
    // The icon keeps its shape, whatever that of its box.
    const float side = std::min(picture.Box.Size().x, picture.Box.Size().y);
    if (paper.Cut(picture.Box).IsEmpty()) {
      _unseenIcons.emplace_back(picture.Icon, side);
      return;
    }
    const std::optional<Icon> icon = _icons.Find(picture.Icon, side);
    if (!icon) return;
    const glm::vec2 reach(side * icon->Side / 2);
    const Bounds box{picture.Box.Center() - reach, picture.Box.Center() + reach};
    _pictures.Paint(icon->Part, box, picture.Tint, paper, _queue);
  } else if (picture.Texture && picture.Texture->Drawn) {
    _pictures.Paint({picture.Texture->Drawn->ShareTexture()}, picture.Box, picture.Tint, paper, _queue);
  }
}

}  // namespace Engine
