#include "Configs/Hexes/HexConfig.h"

#include "Configs/Hexes/HexViewConfig.h"
#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE_WITH(HexConfig, .Inherits<LockableConfig>(), BiomeId, TileId, HidingType, OnUnlockHexToken);
DESCRIBE(HexViewConfig, HexAppearingAnimationDuration, HexAppearingAnimationDelay,
         BridgeAppearingAnimationDelay, RisingStartY, RisingMaxY, RisingTilt, SettlingDuration, DelayStep,
         StartYPos, MaxScale, UpScaleDuration, UpScaleStartScale, UpScaleEase, MaxYPos, UpMoveDuration,
         UpMoveEase, DownScaleDuration, DownScaleEase, DownMoveDuration, DownMoveEase,
         UnlockerPositionConfig);

}  // namespace Varnholt::Common
