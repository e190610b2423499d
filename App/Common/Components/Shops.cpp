#include "App/Common/Components/Shops.h"

#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE(C_Skins, Ids, SelectedId);
DESCRIBE(C_HardCurrencyShopData, LastAdsViewTime, IsFirstNonAdsPurchaseComplete);
DESCRIBE(C_StyleTokensShopData, LastAdsViewTime);
DESCRIBE(C_ShopDailyDeals, ItemContainers, RefreshTime, AdsViewTime, IsRefreshTimeSet);
DESCRIBE(PurchaseSaveData, ProductId, BuyCount, Payments, Unanswered, Owed, WithBonus, ProductType,
         NeedApply);
DESCRIBE(C_Purchases, Purchases);
DESCRIBE(C_GearChestState, HasReadyFree);
DESCRIBE(C_OfferStatus, ChangeTime, Status);
DESCRIBE(C_NewOfferStatus, NewStatusType);

}  // namespace Varnholt::Common
