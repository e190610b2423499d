#include "App/Common/Components/Features.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Components/Shops.h"
#include "App/Server/Saves/EntityRecords.h"
#include "Configs/Shop/GearChestsConfig.h"
#include "Configs/Shop/OfferConfig.h"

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

void Fill(ShopDailyDealsSerializable& record, const SavedEntity& entity) {
  const C_ShopDailyDeals& deals = entity.At<C_ShopDailyDeals>();
  record.Items = deals.ItemContainers;
  record.RefreshTime = deals.RefreshTime;
  record.AdsViewTime = deals.AdsViewTime;
  record.IsRefreshTimeSet = deals.IsRefreshTimeSet;
}

void Fill(GearChestShopSerializable& record, const SavedEntity& entity) {
  record.ConfigId = entity.At<C_GearChestConfig>().GearChestConfig->Id;
  if (const C_Cooldown* const cooldown = entity.Get<C_Cooldown>()) record.StartTime = cooldown->StartTime;
}

void Fill(OfferSerializable& record, const SavedEntity& entity) {
  record.InternalId = entity.At<C_OfferConfig>().Config->InternalId;
  record.LastStartTime = entity.At<C_Cooldown>().StartTime;
  record.LastChangeStatusTime = entity.At<C_OfferStatus>().ChangeTime;
  record.Status = entity.At<C_OfferStatus>().Status;
}

void Fill(PurchasesSerializable& record, const SavedEntity& entity) {
  for (const auto& [product, purchase] : entity.At<C_Purchases>().Purchases)
    record.Purchases.push_back(purchase);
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
