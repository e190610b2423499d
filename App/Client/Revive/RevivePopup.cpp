/*
 * Lets the player choose how the fallen hero goes on, and shows the bonus he would get. OnOpened
 * fills in the price and the bonus and connects the buttons to three handlers. Each of them closes
 * the popup and calls HeroRespawnManager::Respawn with its own way, the paid one after a check of
 * the price and the ad one from the ad's callback.
 */
#include "App/Client/Revive/RevivePopup.h"

#include "App/Client/Ads/ClientAdsManager.h"
#include "App/Client/Localization/LocalizationManager.h"
#include "App/Client/Revive/HeroRespawnManager.h"
#include "App/Client/Revive/ReviveBonus.h"
#include "App/Client/Shop/GetMorePopups.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Client/Widgets/PurchaseButtonsView.h"
#include "App/Client/Widgets/TimerPanelView.h"
#include "App/Common/Services/ConfigManager.h"
#include "Configs/GameConfig.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Button.h"
#include "Engine/Ui/Image.h"
#include "Engine/Ui/Text.h"
#include "ThirdPartyIntegration/Analytics/AnalyticsController.h"
#include "ThirdPartyIntegration/Analytics/ShopAnalytics.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Client {

using namespace Common;

DESCRIBE_COMPONENT_WITH(RevivePopup, .Inherits<WindowBase>().Optional("_bonus"), _spawnOnBaseButton,
                        _spawnHereButtons, _bonus, _bonusDescriptionText, _bonusIcon, _bonusTime);

namespace {

const RespawnConfig& Config() {
  return ManagerFactory::Get<ConfigManager>().GetGameConfig().RespawnConfig;
}

// The currency of the price decides which event is sent. A price in another item is not reported.
void ReportSpending(const ItemAmountSerializable& price) {
  const AnalyticsController& analytics = ManagerFactory::Get<AnalyticsController>();
  if (price.ItemType == ItemType::HardCurrency) {
    analytics.SendEvent(HardCurrencySpendParamContainer{HardCurrencySpendType::Revive, price.Amount});
  } else if (price.ItemType == ItemType::Skipit) {
    analytics.SendEvent(SkipitUseParamContainer{SkipitUseType::Revival, price.Amount});
  }
}

}  // namespace

void RevivePopup::OnOpened() {
  _spawnHereButtons->SetReward(ManagerFactory::Get<LocalizationManager>().GetUIText("respawn"));
  _spawnHereButtons->SetPrice(Config().RespawnPrice.ToItemAmount());
  ShowBonus();
  Subscriptions += _spawnOnBaseButton->Clicked.Subscribe([this] { RespawnOnBase(); });
  // One widget serves both ways of getting up on the spot, and isPaid tells which of its buttons
  // was used.
  Subscriptions += _spawnHereButtons->OnPurchase.Subscribe(
      [this](bool isPaid) { isPaid ? RespawnHereByCurrency() : RespawnHereByAds(); });
}

void RevivePopup::ShowBonus() {
  constexpr float SecondsPerMinute = 60;
  const std::optional<BonusSettingsData> bonus = FindReviveBonus();
  // Set in both directions, so parts left visible or hidden earlier are put right. Without a bonus
  // the method ends after this, and the texts are not touched.
  for (const auto& part : _bonus) part->SetActive(bonus.has_value());
  if (!bonus) return;
  _bonusIcon->SetSprite(bonus->Icon);
  _bonusDescriptionText->SetText(ManagerFactory::Get<LocalizationManager>().GetLocalizedSmartString(
      "Bonuses", bonus->DescriptionKey, {bonus->ValueString}));
  // BonusTime is in minutes and the timer takes seconds: 1.5 becomes 90.
  const float minutes = Config().RespawnBonus.BonusTime;
  // A bonus without a time does not end.
  _bonusTime->Object().SetActive(minutes > 0);
  _bonusTime->SetTargetTime(minutes * SecondsPerMinute);
}

void RevivePopup::RespawnOnBase() {
  Close();
  ManagerFactory::Get<HeroRespawnManager>().Respawn(RespawnType::Base);
}

void RevivePopup::RespawnHereByCurrency() {
  const ItemAmountSerializable& price = Config().RespawnPrice;
  // If he cannot pay, the popup stays open, so the player can still take another way.
  if (!CanPayOrGetMore(*GetWorld(), price.ToItemAmount())) return;
  Close();
  ManagerFactory::Get<HeroRespawnManager>().Respawn(RespawnType::HardCurrency);
  // Reached only after the price check, so a refused purchase is not reported as spending.
  ReportSpending(price);
}

void RevivePopup::RespawnHereByAds() {
  // When the ad ends, the popup may belong to another death of the hero.
  ManagerFactory::Get<ClientAdsManager>().ShowRewardedAds("respawn", [] {
    // The callback captures nothing and asks the manager for the popup, so it does not depend on
    // this object still being there. Respawn in turn does nothing if its world has been reset
    // meanwhile.
    ManagerFactory::Get<UIManager>().Windows.Close<RevivePopup>();
    ManagerFactory::Get<HeroRespawnManager>().Respawn(RespawnType::Ads);
  });
}

}  // namespace Varnholt::Client
