/*
 * Describes what lockable things have in common, and works out from a price whether there is a
 * platform, what it waits for and where the hero stands to pay. HasPlatform looks at the price
 * alone, and PlatformConditions relies on its answer.
 */
#include "Configs/Maps/LockableConfig.h"

#include <algorithm>

#include "Engine/Records/Record.h"
#include "Vocabulary/ItemType.h"
#include "Vocabulary/StaticCaches.h"

namespace Varnholt::Common {

DESCRIBE_WITH(LockableConfig, .Inherits<PlacementConfig>(), FullIdTag, UnlockerPlatformParentHex,
              ShowRequirements, UnlockPrice, PlatformShowRequirements, PlatformUnlockRequirements,
              OnUnlockScenario);
DESCRIBE(UnlockerPositionConfig, DistanceFromCenterToPlatform, CanvasLocalPosition);
DESCRIBE_WITH(UnlockerPlatformViewConfig,
              .MoreThan("Width", 0)
                  .MoreThan("Height", 0)
                  .MoreThan("StartFillingSpeed", 0)
                  .AtLeast("FillingSpeedUpdateDuration", 0),
              Width, Height, StartFillingSpeed, FillingTickDuration, FillingSpeedUpdateDuration);

// One entry from ResourceItems is enough, whatever else the price names. An empty price gives
// false, so what is open from the start has no platform.
bool LockableConfig::HasPlatform() const {
  return std::ranges::any_of(UnlockPrice, [](const ItemAmountSerializable& price) {
    return StaticCaches::IsItem(StaticCaches::ResourceItems, price.ItemType);
  });
}

ItemAmounts LockableConfig::PlatformConditions() const {
  ItemAmounts conditions = PlatformUnlockRequirements;
  // A price of wood and a HexUnlocked entry adds the latter to the conditions; without a platform
  // nothing is added, and the stated requirements are returned alone.
  if (HasPlatform())
    std::ranges::copy_if(UnlockPrice, std::back_inserter(conditions), [](const ItemAmountSerializable& item) {
      return item.ItemType == ItemType::HexUnlocked;
    });
  return conditions;
}

ColliderData GetPlatformArea(const C_Transform& lockable, const UnlockerPositionConfig& position,
                             const UnlockerPlatformViewConfig& size) {
  // With a distance of 2 the middle lies 2 units along the lockable's own forward direction, so
  // the area moves and turns with it.
  const glm::vec3 middle = lockable.Position + lockable.Forward() * position.DistanceFromCenterToPlatform;
  return {.ColliderType = ColliderType::Rect,
          .Transform = {middle, 1, lockable.Rotation},
          .WidthOrRadius = size.Width,
          .HeightOrAngle = size.Height};
}

}  // namespace Varnholt::Common
