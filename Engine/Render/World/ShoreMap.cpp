#include "Engine/Render/World/ShoreMap.h"

#include <glm/common.hpp>

#include "Engine/Render/World/Shore.h"

namespace Engine {
namespace {

constexpr float Texel = ShoreMap::Width / ShoreMap::Size;
// Half of the view is nowhere wider than the map's half without this.
constexpr float Slack = 10;

}  // namespace

void ShoreMap::Update(const glm::vec2& viewCenter) {
  std::vector<glm::vec3> shores;
  for (const Shore* const shore : Shore::AllActive()) shores.emplace_back(shore->Center(), shore->Size());
  const glm::vec2 moved = glm::abs(viewCenter - _center);
  if (!_distances.empty() && shores == _shores && std::max(moved.x, moved.y) < Slack) return;
  _shores = std::move(shores);
  _center = glm::round(viewCenter);
  Draw();
  _texture.Write({0, 0}, {Size, Size}, _distances.data());
}

void ShoreMap::Draw() {
  _distances.assign(Size * Size, FarthestDistance);
  for (const Shore* const shore : Shore::AllActive()) {
    // Corners of a hex are farther out than its sides.
    const float reach = shore->Size() * 1.16f + FarthestDistance;
    const glm::ivec2 from = glm::max(glm::ivec2((shore->Center() - reach - Corner()) / Texel), 0);
    const glm::ivec2 to = glm::min(glm::ivec2((shore->Center() + reach - Corner()) / Texel) + 1, Size);
    for (int y = from.y; y < to.y; ++y) {
      for (int x = from.x; x < to.x; ++x) {
        float& distance = _distances[y * Size + x];
        distance = std::min(distance, shore->DistanceTo(Corner() + (glm::vec2(x, y) + 0.5f) * Texel));
      }
    }
  }
}

float ShoreMap::DistanceAt(const glm::vec2& point) const {
  const glm::ivec2 texel = glm::clamp(glm::ivec2((point - Corner()) / Texel), 0, Size - 1);
  return _distances[texel.y * Size + texel.x];
}

}  // namespace Engine
