#pragma once

#include <set>
#include <string>

namespace Engine {
class Assets;
}

namespace Varnholt::Common {

struct MapConfig;
struct TileRegistry;

// The keys of all assets without which the map cannot be shown.
std::set<std::string> GetAssetKeys(const MapConfig& map, const TileRegistry& tiles);

// The prefabs of all that flies when the hero gains or pays it, on whatever map.
std::set<std::string> GetFlyingAssetKeys(const Engine::Assets& assets);

}  // namespace Varnholt::Common
