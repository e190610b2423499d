#include "Configs/Gears/GearsConfig.h"

#include "Configs/Lookup.h"
#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE_WITH(GearConfig,
              .TextKey("NameKey", "Items")
                  .TextKey("DescriptionKey", "Items")
                  .TextKey("EffectTitleKey", "Items")
                  .TextKey("ValueTemplateKey", "Items"),
              GearType, NameKey, DescriptionKey, EffectTitleKey, ValueTemplateKey, EquipType, BonusType,
              RarityValues);
DESCRIBE(GearsConfig, Gears, DismantleRewards, GoldDepositIncreaseValueInPercent);

float GearConfig::GetBonusValue(RarityType rarity) const {
  const auto found = RarityValues.find(rarity);
  return BonusType != Common::BonusType::None && found != RarityValues.end() ? found->second : 0;
}

const GearConfig* GearsConfig::GetGear(GearType type) const {
  return FindFirst(Gears, &GearConfig::GearType, type);
}

}  // namespace Varnholt::Common
