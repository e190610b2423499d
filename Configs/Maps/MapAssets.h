#pragma once

#include <set>
#include <string>

namespace Varnholt::Common {

struct MapConfig;
struct TileRegistry;

// The keys of all assets without which the map cannot be shown.
std::set<std::string> GetAssetKeys(const MapConfig& map, const TileRegistry& tiles);

}  // namespace Varnholt::Common
