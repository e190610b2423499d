#include "Engine/Render/Ui/IconAtlas.h"

#include <algorithm>

#include "Engine/Render/Gpu/GpuWork.h"

namespace Engine {
namespace {

// Once the new icons of a frame have taken so many, the others wait. The first is always drawn.
constexpr size_t TrianglesPerFrame = 15'000;

}  // namespace

void IconAtlas::Prepare(std::shared_ptr<const Palette> palette, glm::ivec2 screenSize) {
  _trianglesBefore = GpuWork::Total().Triangles;
  const float scale = static_cast<float>(std::min(screenSize.x / 1080.0, screenSize.y / 1920.0));
  if (palette == _palette && scale == _scale) return;
  _palette = std::move(palette);
  _scale = scale;
  for (Cells& cells : _all) {
    cells.Icons.clear();
    cells.Page = nullptr;
  }
}

std::optional<Icon> IconAtlas::Find(const std::shared_ptr<const Sprite>& sprite, float pixels) {
  const auto suits = [&](const Cells& cells) { return pixels <= cells.LargestImage * _scale; };
  Cells& cells = *std::find_if(std::begin(_all), std::end(_all) - 1, suits);
  const auto known = cells.Icons.find(sprite);
  if (known != cells.Icons.end()) return known->second;
  if (!HasTimeToDraw()) {
    _hasWaited = true;
    return std::nullopt;
  }
  return cells.Icons[sprite] = Draw(*sprite, cells);
}

bool IconAtlas::HasTimeToDraw() const {
  return GpuWork::Total().Triangles - _trianglesBefore < TrianglesPerFrame;
}

Icon IconAtlas::Draw(const Sprite& sprite, Cells& cells) {
  const float outline = cells.Outline * _scale;
  // One pixel stays free, so that neighbours do not shine in.
  const int margin = static_cast<int>(std::ceil(outline)) + 1;
  const int modelSide = std::max(static_cast<int>(std::lround(cells.Size * _scale)), 1);
  const int side = modelSide + 2 * margin;
  const RenderTarget icon(glm::ivec2(side), {.Samples = 4});
  _painter.Draw(sprite, *_palette, margin, outline, icon);
  if (!cells.Page || cells.UsedCount == cells.PageSide * cells.PageSide) {
    cells.Page = std::make_shared<Texture>(glm::ivec2(side * cells.PageSide));
    cells.UsedCount = 0;
  }
  const glm::ivec2 cell(cells.UsedCount % cells.PageSide, cells.UsedCount / cells.PageSide);
  ++cells.UsedCount;
  icon.CopyTo(*cells.Page, cell * side);

  const float share = 1.0f / static_cast<float>(cells.PageSide);
  const glm::vec2 corner = glm::vec2(cell) * share;
  return {{cells.Page, corner, corner + share}, static_cast<float>(side) / static_cast<float>(modelSide)};
}

}  // namespace Engine
