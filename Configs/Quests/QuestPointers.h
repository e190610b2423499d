#pragma once

#include <vector>

namespace Varnholt::Common {

struct FullIdTag;
struct MapConfig;
struct PlanetConfig;

// The places of a map to which a quest leads. When all that it asks for lies elsewhere, that is the way out:
// to the other planet, to the other map, or just on. The map's planet may be null.
std::vector<FullIdTag> FindQuestPointers(const std::vector<FullIdTag>& pointers, const MapConfig& map,
                                         const PlanetConfig* planet);

// Whether the pointer marks this land as a whole, and goes when the land comes up.
bool MarksLand(const MapConfig& map, const FullIdTag& pointer, const FullIdTag& land);

}  // namespace Varnholt::Common
