#include "Engine/Render/Ui/IconAtlas.h"

#include "Engine/Render/Gpu/Texture.h"

namespace Engine {
namespace {

// Cells in a row of a page, and rows of it.
constexpr int PageSide = 6;

}  // namespace

void IconAtlas::Prepare(std::shared_ptr<const Palette> palette, glm::ivec2 screenSize) {
  const float scale = static_cast<float>(std::min(screenSize.x / 1080.0, screenSize.y / 1920.0));
  if (palette == _palette && scale == _scale) return;
  _palette = std::move(palette);
  _scale = scale;
  for (Cells* const cells : {&_small, &_large}) {
    cells->Icons.clear();
    cells->Page = nullptr;
  }
}

Icon IconAtlas::Find(const std::shared_ptr<const Sprite>& sprite, float pixels) {
  Cells& cells = pixels <= _small.Size * _scale ? _small : _large;
  const auto [place, isNew] = cells.Icons.try_emplace(sprite);
  if (isNew) place->second = Draw(*sprite, cells);
  return place->second;
}

Icon IconAtlas::Draw(const Sprite& sprite, Cells& cells) {
  const float outline = cells.Outline * _scale;
  // One pixel stays free, so that neighbours do not shine in.
  const int margin = static_cast<int>(std::ceil(outline)) + 1;
  const int modelSide = std::max(static_cast<int>(std::lround(cells.Size * _scale)), 1);
  const int side = modelSide + 2 * margin;
  const Picture icon = _painter.Draw(sprite, *_palette, side, margin, outline);
  if (!cells.Page || cells.UsedCount == PageSide * PageSide) {
    cells.Page = std::make_shared<Texture>(glm::ivec2(side * PageSide));
    cells.UsedCount = 0;
  }
  const glm::ivec2 cell(cells.UsedCount % PageSide, cells.UsedCount / PageSide);
  ++cells.UsedCount;
  cells.Page->Write(cell * side, glm::ivec2(side), icon.Pixels.data());

  constexpr float Share = 1.0f / PageSide;
  const glm::vec2 corner = glm::vec2(cell) * Share;
  return {{cells.Page, corner + glm::vec2(0, Share), corner + glm::vec2(Share, 0)},
          static_cast<float>(side) / static_cast<float>(modelSide)};
}

}  // namespace Engine
