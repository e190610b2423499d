#include "Configs/Shop/OfferConfig.h"

#include "Engine/Records/Record.h"
#include "Engine/Render/Ui/Sprite.h"

namespace Varnholt::Common {

DESCRIBE(OfferStartTriggerData, TriggerType, Value);
DESCRIBE(OfferShowTriggerData, TriggerType, Value);
DESCRIBE(ConditionOffData, ItemCondition);
DESCRIBE_WITH(OfferConfig, .TextKey("NameKey", "Offers").TextKey("DescriptionKey", "Offers"), InternalId,
              NameKey, DescriptionKey, StyleType, ShopSprite, PopupSprite, HUDIcon, StartTriggersData,
              PossibleShowTriggerData, ConditionsOffData, Rewards, DurationInHours, IsRepeatable);

}  // namespace Varnholt::Common
