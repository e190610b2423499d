#include "App/Common/Messages/ShopMessages.h"

#include "Engine/Records/Record.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Common {

DESCRIBE(NotEnoughHardCurrencyMessage);
DESCRIBE(HardCurrencyAdsPurchaseCompleteNetworkMessage, PurchaseId);
DESCRIBE(HardCurrencyShopDataChangeNetworkMessage, LastAdsViewTime, IsFirstPurchaseComplete);
DESCRIBE(SkipitPurchaseRequestNetworkMessage, PurchaseConfigId);
DESCRIBE(ShopStyleTokensRequestPurchaseNetworkMessage, ConfigId);
DESCRIBE(StyleTokensShopDataChangeNetworkMessage, LastAdsViewTime);
DESCRIBE(ToolUpgradePurchaseRequestNetworkMessage, ToolTierUpgrade);
DESCRIBE(ShopGearChestPurchaseNetworkMessage, Id, OpenWayType);
DESCRIBE(ShopGearChestOpenCompleteNetworkMessage, ChestConfigId, ItemType, ItemRarity, OpenWayType);
DESCRIBE(ShopDailyDealsRequestPurchaseNetworkMessage, ItemIndex);
DESCRIBE(ShopDailyDealsPurchaseCompleteNetworkMessage, ItemIndex);
DESCRIBE(ShopDailyDealsAdsRefreshRequestNetworkMessage);
DESCRIBE(ShopDailyDealsPaidRefreshRequestNetworkMessage);
DESCRIBE(ShopDailyDealsUpdateNetworkMessage, Items, RefreshTime, AdsTime);
DESCRIBE(RequestProductPurchaseNetworkMessage, InternalProductId, PaymentId, HasBonus);
DESCRIBE(ProductDeliveredNetworkMessage, PaymentId, IsNew);
DESCRIBE(RequestRestorePurchasesNetworkMessage);
DESCRIBE(ResponseOfferChangedStatusNetworkMessage, InternalId, Status, ChangeStatusTime, StartTime,
         StatusChangeReason);

}  // namespace Varnholt::Common
