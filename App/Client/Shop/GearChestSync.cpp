#include "App/Client/Shop/GearChestSync.h"

#include "App/Client/Gears/GearChestOpenWindow.h"
#include "App/Client/Gears/GearChestRarityChancePopup.h"
#include "App/Client/Statistics/LocalStatisticManager.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Components/Shops.h"
#include "App/Common/Messages/ShopMessages.h"
#include "App/Common/Systems/S_MessageBase.h"
#include "App/Common/Systems/SystemGroups.h"
#include "Configs/Shop/GearChestsConfig.h"
#include "Engine/Core/Clock.h"
#include "ThirdPartyIntegration/Analytics/AnalyticsController.h"
#include "ThirdPartyIntegration/Analytics/PlayAnalytics.h"
#include "Vocabulary/EngineLoggerUtils.h"

namespace Varnholt::Client {
namespace {

using namespace Common;
using Engine::Entity;

struct Payment {
  std::string Currency;
  int Price = 0;
};

Payment PaymentOf(const GearChestConfig& chest, GearChestOpenWayType way) {
  if (way == GearChestOpenWayType::Keys) return {"Keys", 1};
  if (way == GearChestOpenWayType::Hard) return {"Hard", chest.HardCurrencyPrice};
  return {"Free", 0};
}

class S_ClientShopGearChests final : public S_MessageBase {
  void OnCreate() override { On(&S_ClientShopGearChests::Open); }

  void OnUpdate() override {
    HandleMessages();
    bool isAnyFree = false;
    for (auto [chest] : GetWorld().Query<>().With<C_GearChestConfig>().Present<C_Cooldown>()) {
      isAnyFree |= GetWorld().At<C_Cooldown>(chest).State == ProcessState::JustFinished;
    }
    C_GearChestState& state = GetWorld().Single<C_GearChestState>();
    if (std::exchange(state.HasReadyFree, isAnyFree) != isAnyFree)
      TellChange<C_GearChestState>(GetWorld().SingleEntity<C_GearChestState>());
  }

  void Open(const ShopGearChestOpenCompleteNetworkMessage& message) {
    const auto gear = static_cast<GearType>(message.ItemType);
    WindowsManager& windows = Service<UIManager>().Windows;
    windows.Close<GearChestRarityChancePopup>();
    windows.Open<GearChestOpenWindow>(
        {.ChestConfigId = message.ChestConfigId, .Gear = {gear, message.ItemRarity}});
    const Entity chest = FindChest(message.ChestConfigId);
    if (!chest) return EngineLoggerUtils::Error("S_ClientShopGearChests", "e_gearChest is null");
    const GearChestConfig& config = *GetWorld().At<C_GearChestConfig>(chest).GearChestConfig;
    TellAnalytics(message, PaymentOf(config, message.OpenWayType));
    if (config.FreeTimerSeconds > 0 && message.OpenWayType == GearChestOpenWayType::Free) {
      GetWorld().At<C_Cooldown>(chest) = {.StartTime = GetClock().UtcNow(),
                                          .DurationInSeconds = static_cast<float>(config.FreeTimerSeconds)};
      GetWorld().Enable<C_Cooldown>(chest);
    }
    TellChange<C_Cooldown>(chest);
  }

  Entity FindChest(int id) {
    for (auto [chest, config] : GetWorld().Query<const C_GearChestConfig>()) {
      if (config.GearChestConfig->Id == id) return chest;
    }
    return {};
  }

  void TellAnalytics(const ShopGearChestOpenCompleteNetworkMessage& message, const Payment& payment) {
    const auto& statistics = Service<LocalStatisticManager>();
    Service<AnalyticsController>().SendEvent(
        GearItemClaimedParamContainer{.ItemSource = "Chest",
                                      .OpenCurrency = payment.Currency,
                                      .OpenPrice = payment.Price,
                                      .GearType = static_cast<GearType>(message.ItemType),
                                      .RarityType = message.ItemRarity,
                                      .SessionId = statistics.SessionId(),
                                      .InGameTime = statistics.InGameTime()});
  }

  template <class T>
  void TellChange(Entity entity) {
    Service<ChangesManager>().AppendChanges<T>(entity);
  }
};

}  // namespace

void AddGearChestSync(Engine::World& world) {
  AddSystems<CoreLogicGroup, S_ClientShopGearChests>(world);
}

}  // namespace Varnholt::Client
