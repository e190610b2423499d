/*
 * Makes the tile registry loadable as an asset and finds a tile in two steps, first the biome and
 * then the tile within it.
 */
#include "Configs/Hexes/TileRegistry.h"

#include "Configs/Lookup.h"
#include "Configs/ReadConfig.h"

namespace Varnholt::Common {

DESCRIBE(TileConfig, Name, IsWalkable, IsIgnoreWalkableStateForGathering, IsSpoilable, HexChildViewType,
         MaterialName);
DESCRIBE(BiomeConfig, Name, Tiles);
DESCRIBE(TileRegistry, Biomes);

namespace {

// Exists for its side effect: the initializer registers the reader at program start, and nothing
// reads the value.
const bool isRegistered = Engine::RegisterAssetKind<TileRegistry>("registries", ReadConfig<TileRegistry>);

}  // namespace

const TileConfig& BiomeConfig::GetTileById(const std::string& id) const {
  return Need(FindFirst(Tiles, &TileConfig::Name, id), "Trying to get a undeclared tile type for id={}", id);
}

const BiomeConfig& TileRegistry::GetBiomeById(const std::string& id) const {
  return Need(FindFirst(Biomes, &BiomeConfig::Name, id), "Trying to get a undeclared biome for id={}", id);
}

// A tile's name need only be unique within its biome. An unknown biome throws before any tile is
// sought.
const TileConfig& TileRegistry::GetTileConfig(const std::string& biomeId, const std::string& tileId) const {
  return GetBiomeById(biomeId).GetTileById(tileId);
}

}  // namespace Varnholt::Common
