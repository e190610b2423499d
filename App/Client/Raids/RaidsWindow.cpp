#include "App/Client/Raids/RaidsWindow.h"

#include <fmt/core.h>

#include "App/Adapter/SendToOtherSide.h"
#include "App/Client/Ads/ClientAdsManager.h"
#include "App/Client/Formatting/ValueShowFormatUtil.h"
#include "App/Client/Hud/ResourceItemView.h"
#include "App/Client/Localization/LocalizationManager.h"
#include "App/Client/Raids/RaidRewardGrid.h"
#include "App/Client/Saves/ClientSaveManager.h"
#include "App/Client/Settings/SettingsManager.h"
#include "App/Client/Shop/GetMorePopups.h"
#include "App/Client/Statistics/LocalStatisticManager.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Client/Widgets/AdsButtonsView.h"
#include "App/Client/Widgets/CellList.h"
#include "App/Client/Widgets/TimerPanelView.h"
#include "App/Client/Widgets/TintMessage.h"
#include "App/Common/Items/Inventory.h"
#include "App/Common/Items/InventoryUtils.h"
#include "App/Common/Messages/RaidMessages.h"
#include "App/Common/Quests/QuestUtils.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/Common/Services/DiContext.h"
#include "App/Common/Services/PauseStatusManager.h"
#include "Configs/GameConfig.h"
#include "Engine/Core/Clock.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Button.h"
#include "Engine/Ui/Image.h"
#include "Engine/Ui/Text.h"
#include "ThirdPartyIntegration/Analytics/AnalyticsController.h"
#include "ThirdPartyIntegration/Analytics/ApplicationAnalytics.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Client {

using namespace Common;

DESCRIBE_COMPONENT(SatelliteButton, _activeIcon);
DESCRIBE_COMPONENT_WITH(RaidsWindow, .Inherits<WindowBase>(), _planetIcon, _planetNameText, _levelText,
                        _satellites, _rewards, _startButton, _lockedStartButton, _ruleButton,
                        _startPriceIcons, _startPriceTexts, _adsButtons, _fuelCounter, _timerPanelView);
DESCRIBE_COMPONENT_WITH(RaidRulePopup, .Inherits<WindowBase>(), _waysOut);
DESCRIBE_COMPONENT_WITH(RaidUnlockPopup, .Inherits<WindowBase>(), _exploreButton);

namespace {

std::string Text(std::string_view key) {
  return ManagerFactory::Get<LocalizationManager>().GetUIText(key);
}

}  // namespace

void SatelliteButton::SetData(bool isActive) {
  _activeIcon->SetActive(isActive);
}

const RaidsConfig& RaidsWindow::Config() const {
  return ManagerFactory::Get<ConfigManager>().GetGameConfig().FeaturesConfig.RaidsConfig;
}

void RaidsWindow::OnOpened() {
  Engine::World* const world = GetWorld();
  if (!world || !world->TrySingle<C_RaidLevelConfig>()) return;
  ShowLevel();

  const ItemType fuel = Config().StartPrice.ItemType;
  const auto icon = ManagerFactory::Get<SettingsManager>().GetIconByItemType(fuel);
  _fuelCounter->SetupView(fuel, icon, GetHeroInventory(*world).GetItemAmount(fuel));
  for (const auto& priceIcon : _startPriceIcons) priceIcon->SetSprite(icon);
  for (const auto& price : _startPriceTexts)
    price->SetText(ValueShowFormatUtil::FormatValue(Config().StartPrice.Amount));
  _adsButtons->SetData(ItemType::Skipit, ValueShowFormatUtil::FormatValue(Config().SkipitsStartPrice));
  ShowFuel();
  Subscriptions += GetHeroInventory(*world).OnItemChange.Subscribe([this, fuel](ItemType type, int) {
    if (type == fuel) ShowFuel();
  });

  auto& windows = ManagerFactory::Get<UIManager>().Windows;
  Subscriptions += _ruleButton->Clicked.Subscribe([&windows] { windows.Open<RaidRulePopup>({}); });
  Subscriptions += windows.Closed.Subscribe([this](WindowBase* closed) {
    if (_firstStart && dynamic_cast<RaidRulePopup*>(closed)) SendStart(*std::exchange(_firstStart, {}));
  });
  Subscriptions += _startButton->Clicked.Subscribe([this] { Start(RaidLevelStartType::Fuel); });
  Subscriptions += _lockedStartButton->Clicked.Subscribe([this, fuel] {
    ShowTintMessage(_lockedStartButton->Object(),
                    Text(fuel == ItemType::Fuel ? "not_enough_fuel" : "not_enough_resources"));
  });
  Subscriptions += _adsButtons->PriceClicked().Subscribe([this] { StartWithSkipits(); });
  Subscriptions += _adsButtons->AdsClicked().Subscribe([this] { StartWithAd(); });

  const RaidState state = world->Single<C_RaidState>().State;
  if (state == RaidState::None || state == RaidState::Finished)
    ManagerFactory::Get<AnalyticsController>().SendEvent(EmptyParamContainer{"raids_interface_open"});
}

void RaidsWindow::ShowLevel() {
  const auto& localization = ManagerFactory::Get<LocalizationManager>();
  const RaidPlanetConfig& raids = *GetWorld()->Single<C_RaidPlanetConfig>().Config;
  const RaidLevelConfig& offered = *GetWorld()->Single<C_RaidLevelConfig>().Config;
  const PlanetConfig* const planet =
      ManagerFactory::Get<ConfigManager>().GetGameConfig().PlanetsConfig.GetPlanetById(raids.PlanetId);
  if (planet) {
    _planetIcon->SetSprite(planet->Image);
    _planetNameText->SetText(localization.GetString("Planets", planet->NameKey));
  }
  _satellites->Show<SatelliteButton>(raids.Levels,
                                     [&](SatelliteButton& satellite, const RaidLevelConfig& level) {
                                       satellite.SetData(&level == &offered);
                                     });
  std::string levels = std::to_string(offered.MinHeroLevel);
  if (offered.MaxHeroLevel > offered.MinHeroLevel) levels += fmt::format("–{}", offered.MaxHeroLevel);
  _levelText->SetText(fmt::format("{} {}", Text("level"), levels));
  ShowRaidRewards(*GetWorld(), *_rewards, offered.Rewards);
}

void RaidsWindow::ShowFuel() {
  _fuelCounter->SetValue(GetHeroInventory(*GetWorld()).GetItemAmount(Config().StartPrice.ItemType));
  ShowButtons();
  ShowTimer();
}

// A raid starts for fuel. Without any, it starts for a price or an ad, once a day.
void RaidsWindow::ShowButtons() {
  const RaidState state = GetWorld()->Single<C_RaidState>().State;
  const bool isOnTheWay =
      state == RaidState::InProgress || state == RaidState::Completed || state == RaidState::Failed;
  const bool hasFuel = CanPay(*GetWorld(), Config().StartPrice.ToItemAmount());
  const bool isOtherWayFree =
      GetWorld()->GetClock().IsBeforeToday(GetWorld()->Single<C_RaidsDates>().LastAdsStart);
  _startButton->Object().SetActive(!isOnTheWay && hasFuel);
  _adsButtons->Object().SetActive(!isOnTheWay && !hasFuel && isOtherWayFree);
  _lockedStartButton->Object().SetActive(!isOnTheWay && !hasFuel && !isOtherWayFree);
}

// Fuel comes with the next day.
void RaidsWindow::ShowTimer() {
  const bool isFull = GetHeroInventory(*GetWorld()).GetItemAmount(ItemType::Fuel) >= Config().MaxFuelCount;
  _timerPanelView->Object().SetActive(!isFull);
  const Engine::Clock& clock = GetWorld()->GetClock();
  const Engine::DateTime last = clock.ToLocal(GetWorld()->Single<C_RaidsDates>().LastFuelRecovery);
  _timerPanelView->SetTargetTime(static_cast<float>((last.AddDays(1).Date() - clock.Now()).Seconds()));
}

void RaidsWindow::OnFrame() {
  if (GetWorld() && IsOpen() && _timerPanelView->Object().IsActive()) ShowTimer();
}

// The window stays while an ad runs that pays for the start.
void RaidsWindow::OnCloseClicked() {
  if (!ManagerFactory::Get<PauseStatusManager>().GetPauseStatus().AdsPause) Close();
}

void RaidsWindow::OnClosed() {
  CloseTintMessage(_lockedStartButton->Object());
  _firstStart.reset();
}

void RaidsWindow::StartWithSkipits() {
  if (CanPayOrGetMore(*GetWorld(), {ItemType::Skipit, Config().SkipitsStartPrice}))
    Start(RaidLevelStartType::Skipit);
}

void RaidsWindow::StartWithAd() {
  ManagerFactory::Get<ClientAdsManager>().ShowRewardedAds(
      "raid_start",
      [this] {
        // The player may be on another map when the ad ends.
        if (!IsOpen()) ManagerFactory::Get<UIManager>().Windows.Open<RaidsWindow>();
        Start(RaidLevelStartType::Ads);
      },
      ClientAdsManager::Counts::No);
}

void RaidsWindow::Start(RaidLevelStartType type) {
  auto& saves = ManagerFactory::Get<ClientSaveManager>();
  if (saves.LoadBool(ClientSaveType::WasRaidStarted, false)) return SendStart(type);
  saves.Save(ClientSaveType::WasRaidStarted, true);
  _firstStart = type;
  ManagerFactory::Get<UIManager>().Windows.Open<RaidRulePopup>({.StartsRaid = true});
}

void RaidsWindow::SendStart(RaidLevelStartType type) {
  Engine::World* const world = GetWorld();
  if (!world) return;
  const auto& statistics = ManagerFactory::Get<LocalStatisticManager>();
  SendToOtherSide(*world, StartRaidMapRequestNetworkMessage{
                              .LevelLocator = world->Single<C_RaidLevelConfig>().Locator,
                              .StartType = type,
                              .SessionId = statistics.SessionId(),
                              .InGameTime = statistics.InGameTime(),
                              .LastCompletedQuest = GetActiveQuestLocator(*world).GlobalIdxForAnalytics - 1});
}

void RaidRulePopup::OnOpened() {
  for (const Engine::Ref<Engine::Button>& button : _waysOut) button->SetWeighty(GetData().StartsRaid);
}

void RaidUnlockPopup::OnOpened() {
  Subscriptions += _exploreButton->Clicked.Subscribe([this] {
    Close();
    ManagerFactory::Get<UIManager>().Windows.Open<RaidsWindow>();
  });
}

}  // namespace Varnholt::Client
