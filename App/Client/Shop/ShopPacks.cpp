#include "App/Client/Shop/ShopPacks.h"

#include "App/Client/Ads/ClientAdsManager.h"
#include "App/Client/Purchases/ProductPurchaseManager.h"
#include "App/Client/Shop/GetMorePopups.h"
#include "App/Client/Shop/ShopReports.h"
#include "App/Client/Skins/SkinOffers.h"
#include "App/Common/Bonuses/BonusUtils.h"
#include "App/Common/Components/Shops.h"
#include "App/Common/Messages/ShopMessages.h"
#include "App/Common/Services/ConfigManager.h"
#include "Configs/GameConfig.h"
#include "Configs/Lookup.h"
#include "Engine/Ecs/World.h"
#include "ThirdPartyIntegration/Analytics/ApplicationAnalytics.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Client {

using namespace Common;

namespace {

const ShopConfig& Config() {
  return ManagerFactory::Get<ConfigManager>().GetGameConfig().ShopConfig;
}

std::vector<ShopPack> HardCurrencyPacks(Engine::World& world) {
  const HardCurrencyShopBlockConfig& config = Config().HardCurrencyShopBlockConfig;
  const C_HardCurrencyShopData& shop = world.Single<C_HardCurrencyShopData>();
  std::vector<ShopPack> packs;
  for (const HardCurrencyPurchaseConfig& pack : config.HardCurrencyPurchases) {
    const bool hasBonus = !pack.IsAds && !shop.IsFirstNonAdsPurchaseComplete;
    packs.push_back({.Id = pack.IAPId,
                     .Goods = {ItemType::HardCurrency, pack.HardCurrencyCount},
                     .PercentBonus = hasBonus ? pack.PurchasePercentBonus : 0,
                     .ProductId = pack.IsAds ? "" : pack.IAPId,
                     .IsForAd = pack.IsAds,
                     .NextAd = shop.LastAdsViewTime + Engine::TimeSpan::FromHours(config.AdsTimerInHours)});
  }
  return packs;
}

void DeliverHardCurrency(const ShopPack& pack) {
  TellAnalytics(HardCurrencyGetParamContainer{
      .GetType = pack.IsForAd ? HardCurrencyGetType::ShopAds : HardCurrencyGetType::Shop,
      .Amount = pack.Goods.Amount,
      .AdditionalData = pack.ProductId});
  if (pack.IsForAd) AskServer(HardCurrencyAdsPurchaseCompleteNetworkMessage{.PurchaseId = pack.Id});
}

std::vector<ShopPack> SkipitPacks(Engine::World&) {
  std::vector<ShopPack> packs;
  for (const SkipitPurchaseConfig& pack : Config().SkipitShopBlockConfig.Configs) {
    const bool isForMoney = pack.HardCurrencyPrice <= 0;
    packs.push_back({.Id = pack.Id,
                     .Goods = {ItemType::Skipit, pack.SkipitCount},
                     .ProductId = isForMoney ? pack.IAPId : "",
                     .Price = {ItemType::HardCurrency, pack.HardCurrencyPrice}});
  }
  return packs;
}

void DeliverSkipits(const ShopPack& pack) {
  if (pack.IsForMoney()) return;
  AskServer(SkipitPurchaseRequestNetworkMessage{.PurchaseConfigId = pack.Id});
  TellSpent(pack.Price, HardCurrencySpendType::Skipits);
}

// Only skins cost style tokens.
std::vector<ShopPack> StyleTokenPacks(Engine::World& world) {
  if (!IsAnySkinSoldFor(ItemType::StyleToken, *world.Single<C_SkinsConfig>().Config, world.Single<C_Skins>()))
    return {};
  const StyleTokensShopBlockConfig& config = Config().StyleTokensShopBlockConfig;
  const Engine::DateTime lastAd = world.Single<C_StyleTokensShopData>().LastAdsViewTime;
  std::vector<ShopPack> packs;
  for (const StyleTokenPurchaseConfig& pack : config.StyleTokenPurchaseConfigs) {
    packs.push_back({.Id = pack.Id,
                     .Goods = {ItemType::StyleToken, pack.Amount},
                     .ProductId = pack.IsReal ? pack.RealPriceProductId : "",
                     .IsForAd = pack.IsAds,
                     .NextAd = lastAd + Engine::TimeSpan::FromHours(config.AdsTimerInHours),
                     .Price = pack.InGamePrice.ToItemAmount()});
  }
  return packs;
}

void DeliverStyleTokens(const ShopPack& pack) {
  if (pack.IsForMoney()) return;
  if (pack.IsForAd) {
    TellAnalytics(EmptyParamContainer{"shop_ad_tokens"});
  } else {
    TellSpent(pack.Price, HardCurrencySpendType::StyleTokens, pack.Id);
  }
  AskServer(ShopStyleTokensRequestPurchaseNetworkMessage{.ConfigId = pack.Id});
}

const std::vector<PackShop> PackShops{
    {ItemType::HardCurrency, "shop_hard_currency", &HardCurrencyPacks, &DeliverHardCurrency},
    {ItemType::Skipit, "", &SkipitPacks, &DeliverSkipits},
    {ItemType::StyleToken, "shop_tokens", &StyleTokenPacks, &DeliverStyleTokens},
};

}  // namespace

ItemAmount ShopPack::GoodsWithBonus() const {
  return {Goods.ItemType, Goods.Amount + CalculateBonusValue(Goods.Amount, PercentBonus)};
}

bool IsSoldInPacks(Engine::World& world, ItemType currency) {
  const PackShop* const shop = FindFirst(PackShops, &PackShop::Currency, currency);
  return shop && !shop->Packs(world).empty();
}

const PackShop& PackShopFor(ItemType currency) {
  return Need(FindFirst(PackShops, &PackShop::Currency, currency), "The shop sells no packs of {}", currency);
}

const ShopPack* ChoosePack(const std::vector<ShopPack>& packs, int amount) {
  const ShopPack* largest = nullptr;
  for (const ShopPack& pack : packs) {
    if (!pack.IsForMoney()) continue;
    if (pack.Goods.Amount >= amount) return &pack;
    if (!largest || pack.Goods.Amount > largest->Goods.Amount) largest = &pack;
  }
  return largest;
}

void BuyPack(Engine::World& world, const PackShop& shop, const ShopPack& pack, std::function<void()> bought) {
  const auto deliver = [&shop, pack, bought = std::move(bought)] {
    shop.Deliver(pack);
    if (bought) bought();
  };
  if (pack.IsForMoney()) {
    ManagerFactory::Get<ProductPurchaseManager>().Buy(
        pack.ProductId, [deliver](const std::string&) { deliver(); }, {}, pack.PercentBonus > 0);
  } else if (pack.IsForAd) {
    ManagerFactory::Get<ClientAdsManager>().ShowRewardedAds(shop.AdPlacement, deliver,
                                                            ClientAdsManager::Counts::No);
  } else if (CanPayOrGetMore(world, pack.Price)) {
    deliver();
  }
}

}  // namespace Varnholt::Client
