#include "App/Common/Components/Features.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Components/Shops.h"
#include "App/Server/Saves/EntityRecords.h"

namespace Varnholt::Server {

using namespace Common;

void Fill(HardCurrencyShopSerializable& record, const SavedEntity& entity) {
  const C_HardCurrencyShopData& shop = entity.At<C_HardCurrencyShopData>();
  record.LastAdsViewTime = shop.LastAdsViewTime;
  record.IsFirstPurchaseComplete = shop.IsFirstNonAdsPurchaseComplete;
}

void Fill(StyleTokensShopSerializable& record, const SavedEntity& entity) {
  record.LastAdsViewTime = entity.At<C_StyleTokensShopData>().LastAdsViewTime;
}

void Fill(SubscriptionSerializable& record, const SavedEntity& entity) {
  record.IsActive = entity.IsOn<C_SubscriptionActiveTag>();
  const C_SubscriptionInfo& info = entity.At<C_SubscriptionInfo>();
  record.FirstTimeBonusApplied = info.FirstTimeBonusApplied;
  record.SubscriptionExpireDate = info.SubscriptionExpireDate;
  record.DailyRewardReceivedLastTimeDate = info.DailyRewardReceivedLastTimeDate;
  record.ShowCount = entity.At<C_SubscriptionShowCounter>().ShowCounter;
}

void Fill(SkinsSerializable& record, const SavedEntity& entity) {
  const C_Skins& skins = entity.At<C_Skins>();
  record.Skins = skins.Ids;
  record.Selected = skins.SelectedId;
}

void Fill(GearGeneralSerializable& record, const SavedEntity& entity) {
  record.NewGearsAvailable = entity.IsOn<C_NewGearsAvailable>();
}

}  // namespace Varnholt::Server
