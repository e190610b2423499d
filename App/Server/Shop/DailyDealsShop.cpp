/*
 * Runs the shop of daily deals on the single C_ShopDailyDeals component. Requests to buy or to
 * refresh arrive as messages and are handled first in each update, then the deals are replaced if
 * their day is over. Refresh is the one way to new deals, for the clock, a price or an ad alike.
 * Both a sale and a refresh send their result to the client and save the component.
 */
#include "App/Server/Shop/DailyDealsShop.h"

#include "App/Common/Items/InventoryUtils.h"
#include "App/Common/Items/RewardItem.h"
#include "App/Common/Messages/ShopMessages.h"
#include "App/Common/Saves/IStorageManager.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/Common/Systems/S_MessageBase.h"
#include "App/Common/Systems/SystemGroups.h"
#include "App/Server/Shop/DailyDeals.h"
#include "App/Server/Transactions/ServerTransactionManager.h"
#include "Configs/GameConfig.h"
#include "Engine/Core/Clock.h"
#include "Engine/Core/Random.h"
#include "ThirdPartyIntegration/Analytics/AnalyticsController.h"
#include "ThirdPartyIntegration/Analytics/PlayAnalytics.h"
#include "Vocabulary/EngineLoggerUtils.h"
#include "Vocabulary/StaticCaches.h"

namespace Varnholt::Server {
namespace {

using namespace Common;

class S_ShopDailyDealsReward final : public S_MessageBase {
  void OnCreate() override {
    Require<C_ShopDailyDeals>();
    On(&S_ShopDailyDealsReward::Sell);
    On(&S_ShopDailyDealsReward::RefreshForPrice);
    On(&S_ShopDailyDealsReward::RefreshForAd);
  }

  void OnUpdate() override {
    // Messages go first, so a purchase in this update still finds the deals that its index was
    // meant for, even if they are about to be replaced.
    HandleMessages();
    // Deals of a later day mean that the clock was ahead.
    const Engine::DateTime now = GetClock().Now(), refresh = Deals().RefreshTime;
    // On the 10th, deals are due at midnight of the 11th and stay. If the clock once stood at the
    // 15th, they are due on the 16th, which is past the 11th, so they are drawn again. The new
    // RefreshTime is the next midnight, which ends the condition. An ad may be used at once after
    // this kind of refresh.
    if (now > refresh || refresh > now.Date().AddDays(1)) Refresh(GetClock().UtcNow());
  }

  void Sell(const ShopDailyDealsRequestPurchaseNetworkMessage& request) {
    std::vector<DailyDealItemContainer>& deals = Deals().ItemContainers;
    const int index = request.ItemIndex;
    if (index < 0 || index >= std::ssize(deals)) {
      return EngineLoggerUtils::Error("S_ShopDailyDealsReward ProcessPurchaseNetworkMessage",
                                      "Item index: {} in message more than item count: {} in entity", index,
                                      deals.size());
    }
    // A reference into the component, so that IsBought below marks the stored deal and not a copy.
    DailyDealItemContainer& deal = deals[index];
    if (deal.IsBought) {
      return EngineLoggerUtils::Error("Server Make Resource Purchase", "Cannot sell Sold Daily Deal: {}",
                                      index);
    }
    if (!HandOver(deal)) {
      EngineLoggerUtils::Error("Server Make Resource Purchase", "Player doesn't have enough hard currency");
      return Send(NotEnoughHardCurrencyMessage{});
    }
    // Marked after the goods were handed over: a sale that fails leaves the deal open for another
    // try.
    deal.IsBought = true;
    TellAnalytics(deal.Item.ItemType);
    Send(ShopDailyDealsPurchaseCompleteNetworkMessage{index});
    Save();
  }

  // A free deal has no price set, so it is a plain gain. For the others, Sell exchanges goods and
  // price, and false means that the sale did not happen.
  bool HandOver(const DailyDealItemContainer& deal) {
    auto& trades = Service<ServerTransactionManager>();
    const ItemAmount goods = ToRewardItem(deal.Item);
    return deal.IsFreeSlot ? trades.ApplyTransactionImmediate(Transaction::Gain(goods))
                           : trades.Sell(goods, deal.Price.ToItemAmount());
  }

  void TellAnalytics(ItemType bought) {
    if (!StaticCaches::IsItem(StaticCaches::ChestKeysItems, bought)) return;
    Service<AnalyticsController>().SendEvent(
        GearKeyClaimedParamContainer{.KeySource = "daily_deal", .KeyType = bought});
  }

  void RefreshForPrice(const ShopDailyDealsPaidRefreshRequestNetworkMessage&) {
    const ItemAmount price = Config().ShopConfig.ShopDailyDealsConfig.RefreshPrice.ToItemAmount();
    // The time of the next ad is passed on unchanged, so paying neither shortens nor restarts the
    // wait. Refresh takes it by value, which keeps it intact while the component is overwritten.
    if (Service<ServerTransactionManager>().Take({price})) Refresh(Deals().AdsViewTime);
  }

  void RefreshForAd(const ShopDailyDealsAdsRefreshRequestNetworkMessage&) {
    const Engine::DateTime now = GetClock().UtcNow();
    // With AdsTimerInHours at 0.5, an ad at 10:00 allows the next at 10:30. A request at 10:20 is
    // dropped without an answer.
    if (Deals().AdsViewTime > now) return;
    const float wait = Config().ShopConfig.ShopDailyDealsConfig.AdsTimerInHours;
    Refresh(now + Engine::TimeSpan::FromHours(wait));
  }

  // Draws new deals. From `nextAd` on, an ad may bring other ones.
  void Refresh(Engine::DateTime nextAd) {
    Deals() = GenerateDailyDeals(Config().ShopConfig.ShopDailyDealsConfig, Config().GameObjectConfigs,
                                 GetHeroInventory(GetWorld()), Service<Engine::Random>(), GetClock());
    // Has to follow the assignment above, which replaces the whole component and sets AdsViewTime
    // to the present.
    Deals().AdsViewTime = nextAd;
    Send(ShopDailyDealsUpdateNetworkMessage{
        .Items = Deals().ItemContainers, .RefreshTime = Deals().RefreshTime, .AdsTime = Deals().AdsViewTime});
    Save();
  }

  C_ShopDailyDeals& Deals() { return GetWorld().Single<C_ShopDailyDeals>(); }
  const GameConfig& Config() { return Service<ConfigManager>().GetGameConfig(); }
  void Save() { Service<IStorageManager>().SaveData(GetWorld().SingleEntity<C_ShopDailyDeals>()); }
};

}  // namespace

void AddDailyDealsShop(Engine::World& world) {
  AddSystems<CoreLogicGroup, S_ShopDailyDealsReward>(world);
}

}  // namespace Varnholt::Server
