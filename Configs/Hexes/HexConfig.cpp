#include "Configs/Hexes/HexConfig.h"

#include "Configs/Hexes/HexViewConfig.h"
#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE_WITH(HexConfig, .Inherits<LockableConfig>(), BiomeId, TileId, HidingType, OnUnlockHexToken);
DESCRIBE(HexViewConfig, HexAppearingAnimationDuration, HexAppearingAnimationDelay, DelayStep, StartYPos,
         MaxScale, UpScaleDuration, UpScaleStartScale, BridgeAppearingAnimationDelay, UpScaleEase, MaxYPos,
         UpMoveDuration, UpMoveEase, DownScaleDuration, DownScaleEase, DownMoveDuration,
         BridgeBlockSoundOffset, DownMoveEase, DefaultDelay, UnlockerPositionConfig);

}  // namespace Varnholt::Common
