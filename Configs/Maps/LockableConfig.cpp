#include "Configs/Maps/LockableConfig.h"

#include <algorithm>

#include "Engine/Records/Record.h"
#include "Vocabulary/StaticCaches.h"

namespace Varnholt::Common {

DESCRIBE_WITH(LockableConfig, .Inherits<PlacementConfig>(), FullIdTag, UnlockerPlatformParentHex,
              ShowRequirements, UnlockPrice, PlatformShowRequirements, PlatformUnlockRequirements,
              OnUnlockScenario);
DESCRIBE(UnlockerPositionConfig, DistanceFromCenterToPlatform, CanvasLocalPosition);
DESCRIBE(UnlockerPlatformViewConfig, Width, Height, StartFillingSpeed, FillingTickDuration,
         FillingSpeedUpdateDuration);

bool LockableConfig::HasPlatform() const {
  return std::ranges::any_of(UnlockPrice, [](const ItemAmountSerializable& price) {
    return StaticCaches::IsItem(StaticCaches::ResourceItems, price.ItemType);
  });
}

}  // namespace Varnholt::Common
