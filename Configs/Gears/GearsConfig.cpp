/*
 * Describes gears with the limits on their data, and looks up a gear and the strength of its
 * bonus.
 */
#include "Configs/Gears/GearsConfig.h"

#include "Configs/Bonuses/BonusType.h"
#include "Configs/Gears/GearType.h"
#include "Configs/Lookup.h"
#include "Engine/Records/Record.h"
#include "KW/Common/Collections.h"

namespace Varnholt::Common {

DESCRIBE_WITH(GearConfig,
              .TextKey("NameKey", "Items")
                  .TextKey("DescriptionKey", "Items")
                  .TextKey("EffectTitleKey", "Items")
                  .TextKey("ValueTemplateKey", "Items"),
              GearType, NameKey, DescriptionKey, EffectTitleKey, ValueTemplateKey, EquipType, BonusType,
              RarityValues);
// A reward of 0 is allowed since it marks gear that cannot be taken apart; the increase must be
// above 0.
DESCRIBE_WITH(GearsConfig, .AtLeast("DismantleRewards", 0).MoreThan("GoldDepositIncreaseValueInPercent", 0),
              Gears, DismantleRewards, GoldDepositIncreaseValueInPercent);

// Without a bonus the values are not even looked at, so numbers left in RarityValues have no
// effect.
float GearConfig::GetBonusValue(RarityType rarity) const {
  return BonusType != Common::BonusType::None ? KW::GetValueOrDefault(RarityValues, rarity) : 0;
}

// Of two entries for one type the first counts. Callers must check for null.
const GearConfig* GearsConfig::GetGear(GearType type) const {
  return FindFirst(Gears, &GearConfig::GearType, type);
}

}  // namespace Varnholt::Common
