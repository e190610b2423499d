#include "Engine/Render/Ui/IconAtlas.h"

#include <algorithm>

namespace Engine {
namespace {

// Once a frame has drawn so much, new icons wait.
constexpr size_t TrianglesPerFrame = 8'000;
constexpr size_t DrawCallsPerFrame = 30;

}  // namespace

void IconAtlas::BeginFrame(std::shared_ptr<const Palette> palette, glm::ivec2 screenSize) {
  _workBefore = GpuWork::Total();
  const float scale = static_cast<float>(std::min(screenSize.x / 1080.0, screenSize.y / 1920.0));
  if (palette == _palette && scale == _scale) return;
  _palette = std::move(palette);
  _scale = scale;
  for (Cells& cells : _all) {
    cells.Icons.clear();
    cells.Page = nullptr;
  }
}

std::optional<Icon> IconAtlas::Find(const std::shared_ptr<const Sprite>& sprite, float width) {
  const auto suits = [&](const Cells& cells) { return width <= cells.LargestImage; };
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
  const GpuWork taken = GpuWork::Total() - _workBefore;
  return taken.Triangles < TrianglesPerFrame && taken.DrawCalls < DrawCallsPerFrame;
}

Icon IconAtlas::Draw(const Sprite& sprite, Cells& cells) {
  const float outline = cells.Outline * _scale;
  // One pixel stays free, so that neighbours do not shine in.
  const int margin = static_cast<int>(std::ceil(outline)) + 1;
  const int modelSide = std::max(static_cast<int>(std::lround(cells.Size * _scale)), 1);
  const int side = modelSide + 2 * margin;
  const RenderTarget icon(glm::ivec2(side), {.HasDepth = false});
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
