#include "Configs/Checks/WalkableLand.h"

#include <algorithm>
#include <glm/geometric.hpp>

#include "Configs/Hexes/TileRegistry.h"
#include "Configs/Maps/MapConfig.h"

namespace Varnholt::Common {

std::vector<glm::vec3> FindArrivals(const MapConfig& map) {
  std::vector<glm::vec3> arrivals;
  for (const MapPointConfig& point : map.MapPoints) {
    if (point.MapPointType == MapPointType::HeroSpawnPoint) arrivals.push_back(point.Position());
  }
  const MapProperties& properties = map.MapProperties;
  if (properties.IsNeedLandingModule)
    arrivals.push_back(HexCoords::FromPoint(properties.HeroFromPosition).ToFloat3());
  return arrivals;
}

bool IsGateBetween(const LockableObjectConfig& object, HexCoords hex, HexCoords neighbor) {
  constexpr float Nearby = 0.5f;
  return glm::distance(object.Position(), (hex.ToFloat3() + neighbor.ToFloat3()) / 2.0f) < Nearby;
}

std::unordered_set<HexCoords> FindWalkableLand(const MapConfig& map, const TileRegistry& tiles,
                                               const std::vector<glm::vec3>& arrivals,
                                               const std::function<bool(const LockableConfig&)>& isOpen) {
  const auto hasGateBetween = [&](HexCoords hex, HexCoords neighbor) {
    return std::ranges::any_of(map.LockableObjects, [&](const LockableObjectConfig& gate) {
      return gate.HasPlatform() && !isOpen(gate) && IsGateBetween(gate, hex, neighbor);
    });
  };
  std::unordered_set<HexCoords> land;
  std::vector<HexCoords> next;
  const auto add = [&](HexCoords coords) {
    const HexConfig* const hex = map.GetHexConfig(coords);
    if (hex && isOpen(*hex) && tiles.GetTileConfig(hex->BiomeId, hex->TileId).IsWalkable &&
        land.insert(coords).second)
      next.push_back(coords);
  };
  for (const glm::vec3& arrival : arrivals) add(HexCoords::FromPoint(arrival));
  while (!next.empty()) {
    const HexCoords hex = next.back();
    next.pop_back();
    for (const HexCoords neighbor : hex.GetNeighbours()) {
      if (!hasGateBetween(hex, neighbor)) add(neighbor);
    }
  }
  return land;
}

}  // namespace Varnholt::Common
