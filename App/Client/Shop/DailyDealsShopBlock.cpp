/*
 * Shows the deals of the day, sells them, and offers new ones for a price or for an ad. The deals
 * live in a world component; this block draws them and sends requests to the server, but never
 * changes them itself. A change of that component or of the hero's inventory leads back to
 * ShowDeals, which rebuilds the cells and their purchase handlers. The countdown and the ad button
 * are brought up to date in each frame instead.
 */
#include "App/Client/Shop/DailyDealsShopBlock.h"

#include "App/Client/Ads/ClientAdsManager.h"
#include "App/Client/Formatting/TimeShowFormatUtil.h"
#include "App/Client/Gears/ChestKeyInfoPopup.h"
#include "App/Client/Settings/SettingsManager.h"
#include "App/Client/Shop/GetMorePopups.h"
#include "App/Client/Shop/ShopPackView.h"
#include "App/Client/Shop/ShopReports.h"
#include "App/Client/Shop/ShopWindow.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Client/Widgets/CellList.h"
#include "App/Client/Widgets/PriceButtonView.h"
#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Shops.h"
#include "App/Common/Entities/TokenRegistry.h"
#include "App/Common/Items/Inventory.h"
#include "App/Common/Items/InventoryUtils.h"
#include "App/Common/Messages/ShopMessages.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/Common/Services/PauseStatusManager.h"
#include "App/Common/Skins/SkinsUtils.h"
#include "Configs/GameConfig.h"
#include "Engine/Core/Clock.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Button.h"
#include "Engine/Ui/Text.h"
#include "ThirdPartyIntegration/Analytics/ApplicationAnalytics.h"
#include "Vocabulary/ItemType.h"
#include "Vocabulary/StaticCaches.h"

namespace Varnholt::Client {

using namespace Common;

DESCRIBE_COMPONENT(DailyDealItemView, _pack, _marker, _infoButton);
DESCRIBE_COMPONENT_WITH(DailyDealsShopBlock, .Inherits<ShopBlockBase>(), _deals, _timeLeft, _paidRefresh,
                        _adRefresh);

namespace {

const ShopConfig& Config() {
  return ManagerFactory::Get<ConfigManager>().GetGameConfig().ShopConfig;
}

// A free deal is reported as a claim, and once more as currency gained if it holds hard currency.
// A paid one is reported as spending, with its slot index as the detail: the first slot gives "0".
void TellTaken(const DailyDealItemContainer& deal, size_t index) {
  if (deal.IsFreeSlot) {
    TellAnalytics(EmptyParamContainer{"shop_free_reward_claim"});
    if (deal.Item.ItemType == ItemType::HardCurrency) {
      TellAnalytics(HardCurrencyGetParamContainer{.GetType = HardCurrencyGetType::DailyDealsAds,
                                                  .Amount = deal.Item.Amount});
    }
  } else {
    TellSpent(deal.Price.ToItemAmount(), HardCurrencySpendType::DailyDealsPurchase, std::to_string(index));
  }
}

void TellRefreshed(const ItemAmount& price) {
  TellSpent(price, HardCurrencySpendType::DailyRefresh);
  // A refresh paid in Skipit is reported twice, as general spending above and as Skipit use here.
  if (price.ItemType == ItemType::Skipit)
    TellAnalytics(SkipitUseParamContainer{.SpendType = SkipitUseType::DailyRefresh, .Amount = price.Amount});
}

}  // namespace

void DailyDealItemView::OnCreated() {
  _clicks = _infoButton->Clicked.Subscribe([this] {
    // The goods are read at the click, so the popup fits the deal shown now even after the cell
    // was filled anew.
    ManagerFactory::Get<UIManager>().Windows.Open<ChestKeyInfoPopup>({_pack->Pack().Goods.ItemType});
  });
}

void DailyDealItemView::SetData(Engine::World& world, const DailyDealItemContainer& deal) {
  const Inventory& hero = GetHeroInventory(world);
  const ItemAmount price = deal.Price.ToItemAmount();
  // An outfit that the player has comes as its price.
  const ItemAmount item = deal.Item.ToItemAmount(),
                   goods = deal.IsBought ? item : ExchangeOwnedSkin(world, item);
  _pack->SetData({.Goods = goods, .Price = price, .IsSold = deal.IsBought}, CanPay(world, price));
  _infoButton->Object().SetActive(StaticCaches::IsItem(StaticCaches::ChestKeysItems, deal.Item.ItemType));
  const int token = TokenRegistry::GetIntToken(Config().FreeDealsNotificationStartToken);
  // The marker needs all three: a free slot, not yet taken, and the notification token in the
  // hero's inventory.
  _marker->SetActive(deal.IsFreeSlot && !deal.IsBought && hero.HasDataItem(ItemType::Token, token));
}

const C_ShopDailyDeals& DailyDealsShopBlock::Deals() const {
  return GetWorld().Single<C_ShopDailyDeals>();
}

void DailyDealsShopBlock::OnOpened() {
  ShowDeals();
  // This subscription does not call back at once, which is why ShowDeals runs by hand first.
  Subscriptions += ManagerFactory::Get<ChangesManager>().SubscribeWithoutInvoke<C_ShopDailyDeals>(
      GetWorld().SingleEntity<C_ShopDailyDeals>(), [this] { ShowDeals(); });
  // Any item change can alter what the hero can pay, which outfits he owns or whether he has the
  // marker's token, so the whole block is redrawn.
  Subscriptions +=
      GetHeroInventory(GetWorld()).OnItemChange.Subscribe([this](ItemType, int) { ShowDeals(); });
  Subscriptions +=
      ManagerFactory::Get<PauseStatusManager>().Subscribe([this](const PauseStatus&) { ShowPaidRefresh(); });
  Subscriptions += _paidRefresh->Clicked().Subscribe([this] { RefreshForPrice(); });
  Subscriptions += _adRefresh->Clicked().Subscribe([this] { RefreshForAd(); });
}

void DailyDealsShopBlock::ShowDeals() {
  const std::vector<DailyDealItemContainer>& deals = Deals().ItemContainers;
  // New ones would be none again.
  Object().SetActive(!deals.empty());
  _deals->Show<DailyDealItemView>(deals, [this](DailyDealItemView& view, const DailyDealItemContainer& deal) {
    view.SetData(GetWorld(), deal);
  });
  // The old handlers must go before new ones are added. Otherwise a cell redrawn twice would call
  // Buy twice for one tap.
  _buying.Clear();
  for (size_t i = 0; i < deals.size(); ++i) {
    // The handler holds the index and not the deal, so Buy looks the deal up afresh in the
    // component.
    _buying += _deals->At<DailyDealItemView>(i).Pack().Chosen.Subscribe([this, i] { Buy(i); });
  }
  ShowPaidRefresh();
}

void DailyDealsShopBlock::ShowPaidRefresh() {
  const ItemAmount price = Config().ShopDailyDealsConfig.RefreshPrice.ToItemAmount();
  // The price is drawn first, so that the ads pause below has the last word on whether the button
  // can be pressed.
  _paidRefresh->ShowPrice(price, CanPay(GetWorld(), price));
  // Nobody shall also pay for what an ad is about to bring.
  if (ManagerFactory::Get<PauseStatusManager>().GetPauseStatus().AdsPause)
    _paidRefresh->SetInteractable(false);
}

void DailyDealsShopBlock::OnFrame() {
  const Engine::Clock& clock = GetWorld().GetClock();
  // Held at zero once the time has passed: 5 seconds late shows as 0, not as -5.
  const Engine::TimeSpan left = std::max(Deals().RefreshTime - clock.Now(), Engine::TimeSpan());
  _timeLeft->SetText(TimeShowFormatUtil::GetTimeString(static_cast<float>(left.Seconds()), 2));
  const Engine::TimeSpan wait = Deals().AdsViewTime - clock.UtcNow();
  // A wait of exactly zero already offers the ad; only a time still ahead shows the countdown.
  if (wait > Engine::TimeSpan()) {
    _adRefresh->ShowTimeLeft(wait);
  } else {
    _adRefresh->ShowAd();
  }
}

void DailyDealsShopBlock::Buy(size_t index) {
  const DailyDealItemContainer& deal = Deals().ItemContainers.at(index);
  // A free slot skips the price check. A paid one that cannot be afforded stops here, before the
  // animation, the report and the request.
  if (!deal.IsFreeSlot && !CanPayOrGetMore(GetWorld(), deal.Price.ToItemAmount())) return;
  const int icons =
      ManagerFactory::Get<SettingsManager>().GetGameSettings().StandardAnimationSettings.DailyDealsIconCount;
  const ShopPackView& view = _deals->At<DailyDealItemView>(index).Pack();
  // Takes the goods as the cell shows them, so an outfit already owned flies in as its price. This
  // starts before the server is asked.
  GetShop().ShowPurchase(view.Pack().Goods, view.Icon(), icons);
  TellTaken(deal, index);
  AskServer(ShopDailyDealsRequestPurchaseNetworkMessage{static_cast<int>(index)});
}

void DailyDealsShopBlock::RefreshForPrice() {
  const ItemAmount price = Config().ShopDailyDealsConfig.RefreshPrice.ToItemAmount();
  // Returning here keeps the button usable and reports no spending when the price cannot be paid.
  if (!CanPayOrGetMore(GetWorld(), price)) return;
  // Until the new deals are here, a second tap must not pay for them again.
  _paidRefresh->SetInteractable(false);
  TellRefreshed(price);
  AskServer(ShopDailyDealsPaidRefreshRequestNetworkMessage{});
}

void DailyDealsShopBlock::RefreshForAd() {
  ManagerFactory::Get<ClientAdsManager>().ShowRewardedAds(
      "shop_refresh",
      [] {
        // Both calls sit in the callback, so showing the ad does not by itself ask for new deals
        // or report a refresh.
        AskServer(ShopDailyDealsAdsRefreshRequestNetworkMessage{});
        TellAnalytics(EmptyParamContainer{"Daily_Deals_Refresh"});
      },
      ClientAdsManager::Counts::No);
}

}  // namespace Varnholt::Client
