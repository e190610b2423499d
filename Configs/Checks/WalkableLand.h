#pragma once

#include <functional>
#include <glm/vec3.hpp>
#include <unordered_set>
#include <vector>

#include "Vocabulary/HexCoords.h"

namespace Varnholt::Common {

struct LockableConfig;
struct LockableObjectConfig;
struct MapConfig;
struct TileRegistry;

// Wherever the hero may appear without having taken a step.
std::vector<glm::vec3> FindArrivals(const MapConfig& map);

// Whether it stands on the side between the two hexes.
bool IsGateBetween(const LockableObjectConfig& object, HexCoords hex, HexCoords neighbor);

// The hexes that the hero walks to from where he arrives: over open land, and not through locked gates.
std::unordered_set<HexCoords> FindWalkableLand(const MapConfig& map, const TileRegistry& tiles,
                                               const std::vector<glm::vec3>& arrivals,
                                               const std::function<bool(const LockableConfig&)>& isOpen);

}  // namespace Varnholt::Common
