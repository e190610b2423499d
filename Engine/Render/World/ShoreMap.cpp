#include "Engine/Render/World/ShoreMap.h"

#include <glm/common.hpp>

namespace Engine {
namespace {

constexpr float Texel = ShoreMap::Width / ShoreMap::Size;
// How far the view may move before the map is drawn anew around it. No view is so wide that it sees beyond
// the map before that.
constexpr float Slack = 10;

}  // namespace

void ShoreMap::Part::Add(const Part& other) {
  if (other.IsEmpty()) return;
  From = glm::min(From, other.From);
  To = glm::max(To, other.To);
}

void ShoreMap::Update(const glm::vec2& viewCenter) {
  std::vector<Shore::Line> shores;
  for (const Shore* const shore : Shore::AllActive()) shores.push_back(shore->FindLine());
  std::swap(shores, _shores);
  const glm::vec2 moved = glm::abs(viewCenter - _center);
  if (!_distances.empty() && std::max(moved.x, moved.y) < Slack) {
    if (shores != _shores) Draw(FindChange(shores));
    return;
  }
  _center = glm::round(viewCenter);
  _distances.resize(Size * Size);
  Draw({{0, 0}, {Size, Size}});
}

ShoreMap::Part ShoreMap::FindPart(const Shore::Line& shore) const {
  // Corners of a hex are farther out than its sides.
  const float reach = shore.Size * 1.16f + FarthestDistance;
  if (reach <= 0) return {};
  // The outermost texels are open sea, as is all that a very wide view sees beyond them.
  return {glm::clamp(glm::ivec2((shore.Center - reach - Corner()) / Texel), 1, Size - 1),
          glm::clamp(glm::ivec2((shore.Center + reach - Corner()) / Texel) + 1, 1, Size - 1)};
}

ShoreMap::Part ShoreMap::FindChange(const std::vector<Shore::Line>& oldShores) const {
  Part change;
  for (size_t i = 0; i < std::max(_shores.size(), oldShores.size()); ++i) {
    const bool isOld = i < oldShores.size(), isNew = i < _shores.size();
    if (isOld && isNew && oldShores[i] == _shores[i]) continue;
    if (isOld) change.Add(FindPart(oldShores[i]));
    if (isNew) change.Add(FindPart(_shores[i]));
  }
  return change;
}

void ShoreMap::Draw(const Part& part) {
  if (part.IsEmpty()) return;
  for (int y = part.From.y; y < part.To.y; ++y) {
    std::fill(&_distances[y * Size + part.From.x], &_distances[y * Size] + part.To.x, FarthestDistance);
  }
  for (const Shore::Line& shore : _shores) {
    const Part near = FindPart(shore);
    const glm::ivec2 from = glm::max(near.From, part.From), to = glm::min(near.To, part.To);
    for (int y = from.y; y < to.y; ++y) {
      for (int x = from.x; x < to.x; ++x) {
        float& distance = _distances[y * Size + x];
        distance = std::min(distance, shore.DistanceTo(Corner() + (glm::vec2(x, y) + 0.5f) * Texel));
      }
    }
  }
  // Whole rows, which lie one after the other.
  _texture.Write({0, part.From.y}, {Size, part.To.y - part.From.y}, &_distances[part.From.y * Size]);
}

float ShoreMap::DistanceAt(const glm::vec2& point) const {
  const glm::ivec2 texel = glm::clamp(glm::ivec2((point - Corner()) / Texel), 0, Size - 1);
  return _distances[texel.y * Size + texel.x];
}

}  // namespace Engine
