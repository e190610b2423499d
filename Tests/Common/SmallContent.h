#pragma once

#include "Configs/GameConfig.h"
#include "Configs/Hexes/TileRegistry.h"

namespace Varnholt::Common {

// Design data for tests: one planet with one map that keeps all rules. The hero arrives on hex 0_0, where a
// tree stands (deposit 1). Hex 0_1 costs 5 wood and has a rock (deposit 2). Tests change what they need.
struct SmallContent {
  SmallContent();

  GameConfig Config;
  TileRegistry Tiles;
  MapConfig& Map = *Config.MapConfigs.emplace_back(std::make_shared<MapConfig>());

  // An open hex of grass.
  static HexConfig Hex(HexCoords coords);
};

}  // namespace Varnholt::Common
