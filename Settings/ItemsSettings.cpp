#include "Settings/ItemsSettings.h"

#include "Configs/Bonuses/BonusType.h"
#include "Engine/Records/Record.h"
#include "Engine/Render/Models/Material.h"
#include "Engine/Render/Ui/Sprite.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Common {

DESCRIBE_WITH(ItemSettings, .TextKey("ItemNameKey", "Items"), ItemNameKey, Icon);
DESCRIBE(ItemsSettings, Items, FeatureIcons);
DESCRIBE_WITH(BonusSettings, .TextKey("BonusNameKey", "Bonuses").TextKey("DescriptionKey", "Bonuses"),
              BonusNameKey, DescriptionKey, Icon);
DESCRIBE(BonusesSettings, Bonuses, RaidBonuses, TieredBonuses, GoldDepositMaterial);
DESCRIBE_WITH(RespawnSettings, .TextKey("BonusDescriptionKey", "Bonuses"), BonusIcon, BonusDescriptionKey);

const ItemSettings* ItemsSettings::GetItemSettings(ItemType type) const {
  return Items.Find(type);
}

}  // namespace Varnholt::Common
