#pragma once

#include <string>

#include "Configs/Maps/LockableConfig.h"

namespace Varnholt::Common {

// How a hex looks while it is hidden or locked.
DESCRIBED_ENUM(HexHidingType, Water = 0, Bridge = 1, Spoilage = 2);

// The hex itself stands in its place of the grid; offset and angle move its view only.
struct HexConfig : LockableConfig {
  static const Engine::Record& Description();

  // Both name entries of the tile registry.
  std::string BiomeId;
  std::string TileId;
  HexHidingType HidingType = HexHidingType::Water;
  // A token that the hero gets when the hex opens.
  std::string OnUnlockHexToken;

  // The middle of the hex, turned to the one from which the hero pays.
  C_Transform TowardsPlatform() const;
};

}  // namespace Varnholt::Common
