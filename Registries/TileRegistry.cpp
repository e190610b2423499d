/*
 * Finds tile settings in two steps, first the biome by its name, then the tile within that biome.
 * A name that is not found ends in an error that states it.
 */
#include "Registries/TileRegistry.h"

#include "Configs/Lookup.h"
#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE(TileConfig, Name, IsWalkable, IsIgnoreWalkableStateForGathering, IsSpoilable, HexChildViewType,
         MaterialName);
DESCRIBE(BiomeConfig, Name, Tiles);
DESCRIBE(TileRegistry, Biomes);

const TileConfig& BiomeConfig::GetTileById(const std::string& id) const {
  return Need(FindFirst(Tiles, &TileConfig::Name, id), "Trying to get a undeclared tile type for id={}", id);
}

const BiomeConfig& TileRegistry::GetBiomeById(const std::string& id) const {
  return Need(FindFirst(Biomes, &BiomeConfig::Name, id), "Trying to get a undeclared biome for id={}", id);
}

// The same tile name may stand in several biomes with different settings, so the biome must be
// known too. The result refers into the registry and is valid only as long as its entry there.
const TileConfig& TileRegistry::GetTileConfig(const std::string& biomeId, const std::string& tileId) const {
  return GetBiomeById(biomeId).GetTileById(tileId);
}

}  // namespace Varnholt::Common
