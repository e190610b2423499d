#include "Configs/Bonuses/BonusConfig.h"

#include "Configs/Bonuses/BonusType.h"
#include "Configs/Gears/GearType.h"
#include "Engine/Records/Record.h"
#include "Vocabulary/EngineLoggerUtils.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Common {

DESCRIBE(ResourceBonusAdditionalData, ItemType);
DESCRIBE(GearBonusAdditionalData, EquipType, GearType, RarityType);
DESCRIBE_FAMILY(IBonusAdditionalData, ResourceBonusAdditionalData, GearBonusAdditionalData);
DESCRIBE(BonusConfig, BonusType, BonusTime, BonusValue, IsPercent, AdditionalData);

namespace {

// The resource or the gear that a bonus is about.
std::pair<ItemType, GearType> SubjectOf(const BonusConfig& bonus) {
  const IBonusAdditionalData* const data = bonus.AdditionalData.get();
  if (const auto* const resource = dynamic_cast<const ResourceBonusAdditionalData*>(data))
    return {resource->ItemType, GearType::None};
  if (const auto* const gear = dynamic_cast<const GearBonusAdditionalData*>(data))
    return {ItemType::None, gear->GearType};
  return {};
}

}  // namespace

BonusConfig operator+(const BonusConfig& a, const BonusConfig& b) {
  if (a.BonusType != b.BonusType || a.IsPercent != b.IsPercent || SubjectOf(a) != SubjectOf(b)) {
    EngineLoggerUtils::Error("BonusConfig", "Bonuses of {} and {} cannot be joined",
                             Engine::EnumName(a.BonusType), Engine::EnumName(b.BonusType));
    return a;
  }
  BonusConfig sum = a;
  sum.BonusTime += b.BonusTime;
  sum.BonusValue += b.IsPercent ? b.BonusValue - 1 : b.BonusValue;
  return sum;
}

}  // namespace Varnholt::Common
