#include "App/Adapter/SendToOtherSide.h"
#include "App/Common/Components/Contracts.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Map.h"
#include "App/Common/Components/Units.h"
#include "App/Common/Components/Values.h"
#include "App/Common/Items/Inventory.h"
#include "App/Common/Items/InventoryUtils.h"
#include "App/Common/Messages/RaidMessages.h"
#include "App/Common/Messages/SessionMessages.h"
#include "App/Common/Saves/IStorageManager.h"
#include "App/Common/Services/DiContext.h"
#include "App/Common/Statistics/IPlayTimes.h"
#include "App/Common/Systems/SystemGroups.h"
#include "App/Server/Raids/RaidRules.h"
#include "App/Server/Raids/RaidSystem.h"
#include "Configs/Maps/MapConfig.h"
#include "Configs/Raids/RaidsConfig.h"
#include "Engine/Core/Clock.h"
#include "ThirdPartyIntegration/Analytics/AnalyticsController.h"
#include "ThirdPartyIntegration/Analytics/PlayAnalytics.h"
#include "ThirdPartyIntegration/Analytics/ShopAnalytics.h"
#include "Vocabulary/EngineLoggerUtils.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Server {

using namespace Common;

namespace {

ItemAmount SkipitPrice(const RaidsConfig& config) {
  return {ItemType::Skipit, config.SkipitsStartPrice};
}

// Switches raids on for a hero with the token, and takes the price as soon as the hero is on the raid's map.
class S_RaidsFeature final : public RaidSystem {
  void OnStartRunning() override {
    Engine::World& world = GetWorld();
    const C_RaidStart* const start = world.Get<C_RaidStart>(Raids());
    if (!start) return;
    const RaidLevelStartType type = start->StartType;
    world.Remove<C_RaidStart>(Raids());
    // The game may have ended before the hero got to the raid's map.
    const bool isThere = CurrentMap().Id == world.At<C_RaidLevelConfig>(Raids()).Config->Map.Key;
    isThere ? Charge(type) : FinishRaid(Then::Stay);
    Save();
  }

  void Charge(RaidLevelStartType type) {
    if (type == RaidLevelStartType::Fuel) return Take(Config().StartPrice.ToItemAmount(), "Fuel");
    GetWorld().At<C_RaidsDates>(Raids()).LastAdsStart = GetClock().UtcNow();
    if (type != RaidLevelStartType::Skipit) return;
    if (Owned().HasItemAmount(SkipitPrice(Config())))
      Service<AnalyticsController>().SendEvent(SkipitUseParamContainer{.SpendType = SkipitUseType::RaidStart,
                                                                       .Amount = Config().SkipitsStartPrice});
    Take(SkipitPrice(Config()), "Skipits");
  }

  void Take(const ItemAmount& price, std::string_view name) {
    if (RaidSystem::Take(price)) return;
    EngineLoggerUtils::Error(Name(), "Not enough {} for raid on start: need [{}], has [{}]", name,
                             price.Amount, Owned().GetItemAmount(price.ItemType));
  }

  void OnUpdate() override {
    C_RaidsFeatureData& feature = GetWorld().At<C_RaidsFeatureData>(Raids());
    if (feature.IsEnabled || !HasToken(GetWorld(), Config().EnableToken)) return;
    feature.IsEnabled = true;
    Send(EnableRaidsNetworkMessage{});
    Save();
    RaidEnableParamContainer report;
    if (const IPlayTimes* const times = PlayTimes()) report = {times->InGameTime(), times->SessionId()};
    Service<AnalyticsController>().SendEvent(report);
  }
};

// Fills the tank once a day, as soon as something is missing: the first raid of a day that began with a full
// tank gets its fuel back.
class S_RaidsFuel final : public RaidSystem {
  void OnUpdate() override {
    const int missing = Config().MaxFuelCount - Owned().GetItemAmount(ItemType::Fuel);
    C_RaidsDates& dates = GetWorld().At<C_RaidsDates>(Raids());
    if (missing <= 0 || !GetClock().IsBeforeToday(dates.LastFuelRecovery)) return;
    Give({ItemType::Fuel, missing});
    dates.LastFuelRecovery = GetClock().UtcNow();
    Save();
    Send(UpdateRaidDatesNetworkMessage{dates.LastFuelRecovery});
  }
};

class S_RaidPrepareAndStart final : public RaidSystem {
  void OnStartRunning() override {
    if (!IsOnRaid()) On(&S_RaidPrepareAndStart::Start);
  }

  void Start(const StartRaidMapRequestNetworkMessage& request) {
    Engine::World& world = GetWorld();
    const Engine::Entity raids = Raids();
    if (const C_RaidLevelLocator* const active = world.Get<C_RaidLevelLocator>(raids)) {
      return EngineLoggerUtils::Error(Name(), "Try start raid [{}], but raid [{}] already started",
                                      request.LevelLocator.ToString(), active->Locator.ToString());
    }
    if (world.Has<C_RaidLevelConfig>(raids) && CanPay(request.StartType)) Begin(request);
    const Engine::Entity hero = world.SingleEntity<C_HeroTag>();
    world.At<C_HealthPoints>(hero).HealthPoints = static_cast<float>(world.At<C_MaxHP>(hero).Value);
    Service<IStorageManager>().SaveData(hero);
  }

  // Whether the hero can pay in this way. Instead of fuel he may pay or watch an ad, once a day.
  bool CanPay(RaidLevelStartType type) {
    if (type == RaidLevelStartType::Fuel)
      return Common::CanPay(GetWorld(), Config().StartPrice.ToItemAmount());
    return GetClock().IsBeforeToday(GetWorld().At<C_RaidsDates>(Raids()).LastAdsStart) &&
           (type == RaidLevelStartType::Ads || Common::CanPay(GetWorld(), SkipitPrice(Config())));
  }

  void Begin(const StartRaidMapRequestNetworkMessage& request) {
    BeginRaid(GetWorld(), request.StartType);
    Service<AnalyticsController>().SendEvent(
        RaidStartParamContainer{.LevelNumber = Level().GlobalIdx,
                                .StartType = request.StartType,
                                .LastCompletedQuest = request.LastCompletedQuest,
                                .SessionId = request.SessionId,
                                .InGameTime = request.InGameTime});
  }
};

}  // namespace

void BeginRaid(Engine::World& world, RaidLevelStartType start) {
  const Engine::Entity raids = world.SingleEntity<C_RaidTag>();
  const C_RaidLevelConfig& level = world.At<C_RaidLevelConfig>(raids);
  auto& storage = ServicesOf(world).Need<IStorageManager>();
  storage.DeleteMap(level.Config->Map.Key);
  world.Add<C_RaidLevelLocator>(raids, {level.Locator});
  world.Add<C_MainMapId>(raids, {world.Single<C_CurrentMapConfig>().MapConfig->Id});
  world.Add<C_RaidStart>(raids, {start});
  world.At<C_RaidState>(raids).State = RaidState::InProgress;
  storage.SaveData(raids);
  SendToOtherSide(world, ChangeMapRequestNetworkMessage{level.Config->Map.Key});
}

void AddRaidStart(Engine::World& world) {
  AddSystems<CoreLogicGroup, S_RaidsFeature, S_RaidsFuel, S_RaidPrepareAndStart>(world);
}

}  // namespace Varnholt::Server
