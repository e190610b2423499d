#include "Configs/Maps/LockableConfig.h"

#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE_WITH(LockableConfig, .Inherits<PlacementConfig>(), FullIdTag, UnlockerPlatformParentHex,
              ShowRequirements, UnlockPrice, PlatformShowRequirements, PlatformUnlockRequirements,
              OnUnlockScenario);
DESCRIBE(UnlockerPositionConfig, DistanceFromCenterToPlatform, CanvasLocalPosition);
DESCRIBE(UnlockerPlatformViewConfig, Width, Height, StartFillingSpeed, FillingTickDuration,
         FillingSpeedUpdateDuration);

}  // namespace Varnholt::Common
