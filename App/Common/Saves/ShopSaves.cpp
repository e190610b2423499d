#include "App/Common/Saves/ShopSaves.h"

#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE_WITH(HardCurrencyShopSerializable, .DocumentId("ObjectId"), ObjectId, LastAdsViewTime,
              IsFirstPurchaseComplete);
DESCRIBE_WITH(StyleTokensShopSerializable, .DocumentId("ObjectId"), ObjectId, LastAdsViewTime);
DESCRIBE_WITH(ShopDailyDealsSerializable, .DocumentId("ObjectId"), ObjectId, Items, RefreshTime, AdsViewTime,
              IsRefreshTimeSet);
DESCRIBE_WITH(GearChestShopSerializable, .DocumentId("ObjectId"), ObjectId, StartTime, ConfigId);
DESCRIBE_WITH(OfferSerializable, .DocumentId("ObjectId"), ObjectId, InternalId, BoughtTimesCount,
              LastStartTime, LastChangeStatusTime, Status);
DESCRIBE_WITH(PurchasesSerializable, .DocumentId("ObjectId"), ObjectId, Purchases);
DESCRIBE_WITH(SubscriptionSerializable, .DocumentId("ObjectId"), ObjectId, EntityId, IsActive,
              FirstTimeBonusApplied, SubscriptionExpireDate, DailyRewardReceivedLastTimeDate, ShowCount);
DESCRIBE_WITH(SkinsSerializable, .DocumentId("ObjectId"), ObjectId, Skins, Selected, EntityId);
DESCRIBE_WITH(GearGeneralSerializable, .DocumentId("ObjectId"), ObjectId, EntityId, NewGearsAvailable);

}  // namespace Varnholt::Common
