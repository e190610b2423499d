#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "Engine/Records/Enum.h"

namespace Engine {
class Record;
}

namespace Varnholt::Common {

// How the ground of a hex is built. The name is the key of the view.
DESCRIBED_ENUM(HexChildViewType, CommonBridgeChildHexView = 0, DefaultGroundChildHexView = 1,
               DefaultWallChildHexView = 2, HighGroundHexView = 3, HighWallHexView = 4,
               Planet_03_Biome_03_Bridge = 5, Wall_p02_b03_Sewer = 6, Wall_Planet_02_Biome_01_01 = 7,
               Wall_Planet_02_Biome_01_02 = 8, Wall_Planet_02_Biome_01_03 = 9,
               Wall_Planet_02_Biome_03_Bridge = 10, Ground_Planet_04_Biome_01_01 = 11,
               Ground_Planet_04_Biome_01_02 = 12, Ground_Planet_04_Biome_01_03 = 13,
               Wall_Planet_04_Biome_02_01 = 14, TransparentGroundChildHexView = 15);

struct TileConfig {
  static const Engine::Record& Description();

  std::string Name;
  bool IsWalkable = false;
  // The hero reaches what stands there although he cannot go there.
  bool IsIgnoreWalkableStateForGathering = false;
  bool IsSpoilable = false;
  Common::HexChildViewType HexChildViewType = Common::HexChildViewType::DefaultGroundChildHexView;
  std::string MaterialName;
};

struct BiomeConfig {
  static const Engine::Record& Description();

  std::string Name;
  std::vector<TileConfig> Tiles;

  const TileConfig& GetTileById(const std::string& id) const;
};

// The kinds of ground, by biome. Every hex names one. In registries/TileRegistry.json.
struct TileRegistry {
  static constexpr std::string_view AssetKind = "TileRegistry";
  static const Engine::Record& Description();

  std::vector<BiomeConfig> Biomes;

  // Both throw when there is none.
  const BiomeConfig& GetBiomeById(const std::string& id) const;
  const TileConfig& GetTileConfig(const std::string& biomeId, const std::string& tileId) const;
};

}  // namespace Varnholt::Common
