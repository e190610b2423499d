/*
 * Builds the server's world and fixes the order in which its parts come together: services first,
 * then the statistics containers, the groups, and the systems that go into those groups. Nothing
 * is composed while it is built. The save waits in S_CompositeGameWorld until the first update,
 * and S_InitManagersWithCurrentData follows that system to hand the finished world to the
 * managers. In later updates transactions are applied in two groups, the world is saved in
 * PostLogicGroup, and tagged entities are destroyed in CleanupGroup.
 */
#include "App/Server/World/ServerWorld.h"

#include "App/Adapter/NetworkAdapterFactory.h"
#include "App/Common/Bonuses/BonusSystems.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Contracts/S_UpdatePurchasingResource.h"
#include "App/Common/Entities/EntityRegistry.h"
#include "App/Common/Events/EventManager.h"
#include "App/Common/Raids/RaidLevels.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/Common/Services/PauseStatusManager.h"
#include "App/Common/Services/WorldManagers.h"
#include "App/Common/Statistics/IPlayTimes.h"
#include "App/Common/Statistics/StatisticsContainers.h"
#include "App/Common/Systems/S_CleanUp.h"
#include "App/Common/Systems/S_Cooldowns.h"
#include "App/Common/Systems/SystemGroups.h"
#include "App/Common/Values/RecalculateValues.h"
#include "App/Common/WorldCreation/S_CompositeGameWorld.h"
#include "App/Server/Ads/RewardedAdsLimit.h"
#include "App/Server/Bonuses/BonusClocks.h"
#include "App/Server/Bonuses/BonusRequests.h"
#include "App/Server/Bonuses/ServerBonusManager.h"
#include "App/Server/Contracts/ServerContracts.h"
#include "App/Server/DailyRewards/DailyRewardManager.h"
#include "App/Server/DailyRewards/DailyRewards.h"
#include "App/Server/Deposits/DepositHealth.h"
#include "App/Server/DoubleGather/DoubleGather.h"
#include "App/Server/Gears/EquipmentManager.h"
#include "App/Server/Gears/GearManager.h"
#include "App/Server/Gears/GearRules.h"
#include "App/Server/Lockables/LockableObjectSpawner.h"
#include "App/Server/Lockables/LockableRules.h"
#include "App/Server/Lockables/ServerLockableManager.h"
#include "App/Server/MapObjects/MapObjectRequests.h"
#include "App/Server/MapObjects/MapObjectsChangesManager.h"
#include "App/Server/MapObjects/ObstacleRequests.h"
#include "App/Server/Offers/OfferStatus.h"
#include "App/Server/Offers/ServerOffersTokenTriggersManager.h"
#include "App/Server/Quests/ActiveQuest.h"
#include "App/Server/Raids/RaidRules.h"
#include "App/Server/ResourcePurchases/ResourcePurchases.h"
#include "App/Server/Saves/StorageManager.h"
#include "App/Server/Scenarios/ScenarioStates.h"
#include "App/Server/Shop/CurrencyShops.h"
#include "App/Server/Shop/DailyDealsShop.h"
#include "App/Server/Shop/GearChestShop.h"
#include "App/Server/Shop/ProductPurchases.h"
#include "App/Server/Skins/ServerSkins.h"
#include "App/Server/Statistics/StatisticsRules.h"
#include "App/Server/Subscription/ServerSubscription.h"
#include "App/Server/TimeRift/TimeRiftFeature.h"
#include "App/Server/TimerReward/TimerReward.h"
#include "App/Server/Transactions/ServerTransactionManager.h"
#include "App/Server/Units/UnitHealth.h"
#include "App/Server/Units/UnitRespawn.h"
#include "App/Server/World/NetworkMessagesToEvents.h"
#include "Engine/App/Application.h"
#include "ThirdPartyIntegration/Analytics/AnalyticsController.h"

namespace Varnholt::Server {

using namespace Common;

namespace {

// clang-format off
using Managers = WorldManagers<
    ConfigManager,
    ServerEntityRegistry,
    StorageManager,
    EventManager,
    PauseStatusManager,
    ServerBonusManager,
    ServerTransactionManager,
    ServerLockableManager,
    MapObjectsChangesManager,
    EquipmentManager,
    GearManager,
    ServerOffersTokenTriggersManager,
    DailyRewardManager,
    AnalyticsController,
    PlayTimesAccess>;
// clang-format on

void BindServices(Engine::World& world) {
  // Adapter and dispatcher come from the same factory, so that both belong to the same road to the
  // client.
  auto& road = ManagerFactory::Get<NetworkAdapterFactory>();
  DiContext& services = ServicesOf(world);
  services.Add(road.ServerAdapter());
  services.Add(road.ServerDispatcher());
  services.Add(Engine::Application::Current().GetRuleChance());
  // Makes the managers known to the world, no more. They get the world's data later, through
  // HandOut, because there is no map yet.
  Managers::BindTo(world);
}

// Runs once, as soon as the map is composed.
class S_InitManagersWithCurrentData final : public Engine::System {
 public:
  using After = Engine::Systems<S_CompositeGameWorld>;

 private:
  // Switches itself off after the first run, or the managers would be handed the world again in
  // each update. The switch comes last: if HandOut throws, the system stays on.
  void OnUpdate() override {
    Managers::HandOut(GetWorld());
    SwitchOn(false);
  }
};

// Stands in two groups: what rules trade in an update is settled before the update is saved.
class S_ServerReceivedTransactionRequests final : public Engine::System {
  void OnUpdate() override { ServicesOf(GetWorld()).Need<ServerTransactionManager>().ApplyTransactions(); }
};

// Calls SaveAll whenever it is updated, with no timer or condition of its own.
class S_StorageSave final : public Engine::System {
  void OnUpdate() override { ServicesOf(GetWorld()).Need<StorageManager>().SaveAll(GetWorld()); }
};

// Rules mark an entity with C_RemoveTag instead of destroying it at once. It lives on until
// CleanupGroup, so systems of the groups before can still read it in the same update.
class S_RemoveEntities final : public Engine::System {
  void OnUpdate() override {
    for (auto [entity] : GetWorld().Query<>().With<C_RemoveTag>()) GetWorld().Destroy(entity);
  }
};

}  // namespace

std::unique_ptr<Engine::World> CreateServerWorld(std::shared_ptr<const GameSerializable> save) {
  auto world = std::make_unique<Engine::World>("ServerWorld", Engine::Application::Current().GetClock());
  // Comes before any system is added, so that a system can find its services from the moment it is
  // created.
  BindServices(*world);
  CreateStatisticsContainers(*world);
  // The groups have to be there before systems can be put into them. They are listed in the order
  // of a frame, from composing the map to cleaning up.
  AddGroups<InitialGroup, PreLogicGroup, CoreLogicGroup, PostLogicGroup, CleanupGroup>(*world);

  AddSystems<InitialGroup, S_CompositeGameWorld, S_InitManagersWithCurrentData>(*world);
  // Has to follow the line that adds the system, and to come before the first update, which
  // composes the map from this save. The pointer is moved, so `save` is empty from here on.
  world->FindSystem<S_CompositeGameWorld>()->SetGameSerializable(std::move(save));
  // Settles requests that are already waiting, so that the core logic works with the new amounts.
  AddSystems<PreLogicGroup, S_ServerReceivedTransactionRequests>(*world);
  AddSystems<CoreLogicGroup, S_CooldownUpdate, S_UpdatePurchasingResource, S_RaidLevelActualize>(*world);
  // The second run takes what the core logic has asked for in the same update. It is added ahead
  // of S_StorageSave, or a save could miss a trade.
  AddSystems<PostLogicGroup, S_ServerReceivedTransactionRequests>(*world);
  // Keep it between the transactions and the save: no other feature is added before S_StorageSave.
  AddActiveQuest(*world);
  AddSystems<PostLogicGroup, S_StorageSave, S_RecalculateBonusedValueComponentsSystem>(*world);
  AddSystems<CleanupGroup, S_RemoveEntities, S_RemoveUnits, S_UnregisterEntity,
             S_RecalculateDirtyEntitiesCleanup>(*world);
  // From here on each call adds one feature to the groups made above. A new feature belongs in
  // this list, after AddGroups.
  AddNetworkMessagesToEvents(*world);
  AddBonusSystems(*world);
  AddBonusClocks(*world);
  AddBonusRequests(*world);
  AddDoubleGather(*world);
  AddDepositHealth(*world);
  AddMapObjectRequests(*world);
  AddObstacleRequests(*world);
  AddStatisticsSystems(*world);
  AddRewardedAdsLimit(*world);
  AddContracts(*world);
  AddLockableRules(*world);
  AddLockableObjectSpawner(*world);
  AddRaidStart(*world);
  AddRaidOutcome(*world);
  AddRaidBonuses(*world);
  AddTimeRiftFeature(*world);
  AddResourcePurchases(*world);
  AddProductPurchases(*world);
  AddSubscription(*world);
  AddCurrencyShops(*world);
  AddDailyDealsShop(*world);
  AddGearChestShop(*world);
  AddOfferStatus(*world);
  AddUnitHealth(*world);
  AddUnitRespawn(*world);
  AddScenarioStates(*world);
  AddGearRules(*world);
  AddDailyRewards(*world);
  AddTimerReward(*world);
  AddSkins(*world);
  return world;
}

}  // namespace Varnholt::Server
