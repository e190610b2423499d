/*
 * Describes how hexes are placed, look and open, and works out how a hex faces its payment
 * platform.
 */
#include "Configs/Hexes/HexConfig.h"

#include "Configs/Hexes/HexViewConfig.h"
#include "Engine/Records/Record.h"
#include "Vocabulary/HexGrid.h"

namespace Varnholt::Common {

DESCRIBE_WITH(HexConfig, .Inherits<LockableConfig>(), BiomeId, TileId, HidingType, OnUnlockHexToken);
DESCRIBE(HexViewConfig, HexAppearingAnimationDuration, HexAppearingAnimationDelay,
         BridgeAppearingAnimationDelay, RisingStartY, RisingMaxY, RisingTilt, SettlingDuration, DelayStep,
         StartYPos, MaxScale, UpScaleDuration, UpScaleStartScale, UpScaleEase, MaxYPos, UpMoveDuration,
         UpMoveEase, DownScaleDuration, DownScaleEase, DownMoveDuration, DownMoveEase,
         UnlockerPositionConfig);

// Finds the side on which the paying hex lies and turns by that side's angle.
// UnlockerPlatformParentHex must be set and be a neighbour: value() throws when it is empty.
C_Transform HexConfig::TowardsPlatform() const {
  const int side = Coords.GetNeighborIndex(UnlockerPlatformParentHex.value());
  return {Coords.ToFloat3(), 1, RotationY(HexGrid::SideAngles.at(static_cast<size_t>(side)))};
}

}  // namespace Varnholt::Common
