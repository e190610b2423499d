#include "App/Client/World/ClientSystems.h"

#include "App/Client/Ads/AdsSystems.h"
#include "App/Client/Bonuses/S_BonusLifecycle.h"
#include "App/Client/Camera/CameraSystems.h"
#include "App/Client/Chests/ChestSystems.h"
#include "App/Client/DailyRewards/DailyRewardSync.h"
#include "App/Client/Decors/DecorView.h"
#include "App/Client/Deposits/BuildDeposits.h"
#include "App/Client/Deposits/DepositRules.h"
#include "App/Client/DoubleGather/DoubleGatherSync.h"
#include "App/Client/DoubleGather/UniversalTool.h"
#include "App/Client/Gears/GearSync.h"
#include "App/Client/Hero/HeroSystems.h"
#include "App/Client/Hero/PositionReports.h"
#include "App/Client/Hexes/BuildHexes.h"
#include "App/Client/InteractionButtons/InteractionButtonSystems.h"
#include "App/Client/Inventory/InventorySync.h"
#include "App/Client/Lockables/BuildUnlockers.h"
#include "App/Client/Lockables/LockableObjectSystems.h"
#include "App/Client/Lockables/LockableSystems.h"
#include "App/Client/MapObjects/TurnOffSystem.h"
#include "App/Client/Monsters/BuildMonsters.h"
#include "App/Client/Monsters/CastedEffectView.h"
#include "App/Client/Monsters/MonsterRules.h"
#include "App/Client/Monsters/Projectiles.h"
#include "App/Client/Obstacles/ObstacleSystems.h"
#include "App/Client/Offers/OfferObjectView.h"
#include "App/Client/Offers/OfferSync.h"
#include "App/Client/Planets/PlanetProgressSync.h"
#include "App/Client/Purchases/PurchaseNews.h"
#include "App/Client/Quests/QuestSystems.h"
#include "App/Client/Raids/RaidSync.h"
#include "App/Client/ResourcePurchases/PurchaseAnswers.h"
#include "App/Client/Scenarios/ScenarioSystems.h"
#include "App/Client/Scene/MapBackground.h"
#include "App/Client/Shop/GearChestSync.h"
#include "App/Client/Shop/ShopSync.h"
#include "App/Client/Skins/ClientSkins.h"
#include "App/Client/StartSequence/StartSequence.h"
#include "App/Client/Statistics/StatisticsSystems.h"
#include "App/Client/Subscription/SubscriptionOffers.h"
#include "App/Client/Subscription/SubscriptionSync.h"
#include "App/Client/Teleports/TeleportSystems.h"
#include "App/Client/TimeRift/TimeRiftSync.h"
#include "App/Client/TimerReward/TimerRewardSync.h"
#include "App/Client/Tools/ToolView.h"
#include "App/Client/Units/UnitLife.h"
#include "App/Client/Workshops/BuildWorkshops.h"
#include "App/Client/Workshops/ContractSync.h"
#include "App/Client/World/ManagerSystems.h"
#include "App/Common/Bonuses/BonusSystems.h"
#include "App/Common/Contracts/S_UpdatePurchasingResource.h"
#include "App/Common/Raids/RaidLevels.h"
#include "App/Common/Systems/S_CleanUp.h"
#include "App/Common/Systems/S_Cooldowns.h"
#include "App/Common/Systems/SystemGroups.h"
#include "App/Common/Values/RecalculateValues.h"
#include "App/Common/WorldCreation/S_CompositeGameWorld.h"

namespace Varnholt::Client {

using namespace Common;

void AddCompositionSystems(Engine::World& world, std::shared_ptr<const GameSerializable> save,
                           const std::string& previousMapId) {
  AddSystems<InitialGroup, S_CompositeGameWorld>(world);
  world.FindSystem<S_CompositeGameWorld>()->SetGameSerializable(std::move(save), previousMapId);
}

void AddViewBuilders(Engine::World& world) {
  AddHexViewBuilder(world);
  AddDecorViewBuilder(world);
  AddDepositViewBuilder(world);
  AddUnlockerViewBuilder(world);
  AddLockableObjectViewBuilder(world);
  AddTeleportViewBuilder(world);
  AddWorkshopViewBuilder(world);
  AddObstacleViewBuilders(world);
  AddChestViewBuilder(world);
  AddInteractionButtonViewBuilder(world);
  AddMapBackground(world);
  AddOfferObjectViewBuilder(world);
  AddHeroViewBuilder(world);
  AddToolViewBuilder(world);
  AddUniversalToolViewBuilder(world);
  AddMonsterViewBuilder(world);
  AddCastedEffectViewBuilder(world);
  AddCamera(world);
}

void AddPlaySystems(Engine::World& world) {
  AddManagerSystems(world);
  AddHeroMovement(world);
  AddScenarioSystems(world);
  AddHeroFieldOfView(world);
  AddHeroRespawn(world);
  AddHeroInteractions(world);
  AddMonsterBehaviour(world);
  AddMonsterHits(world);
  AddDamageZones(world);
  AddMonsterShields(world);
  AddProjectiles(world);
  AddMonsterMovement(world);
  AddUnitLife(world);
  AddInventorySync(world);
  AddLockableSystems(world);
  AddLockableObjectSystems(world);
  AddPlanetProgress(world);
  AddRaidSync(world);
  AddTimeRiftSync(world);
  AddTeleportation(world);
  AddPurchaseAnswers(world);
  AddPurchaseNews(world);
  AddUnlockerPayments(world);
  AddUnlockerViewCleanup(world);
  AddToolSystems(world);
  AddDepositRules(world);
  AddDepositViewSystems(world);
  AddGlassDeposits(world);
  AddSystems<CoreLogicGroup, S_CooldownUpdate, S_RaidLevelActualize>(world);
  AddSystems<PostLogicGroup, S_RecalculateBonusedValueComponentsSystem, S_UpdatePurchasingResource>(world);
  AddSystems<CleanupGroup, S_MaxResourceAmountCalculatedCleanup, S_RecalculateDirtyEntitiesCleanup,
             S_RemoveAfterCooldown, S_RemoveUnits>(world);
  AddBonusSystems(world);
  AddSystems<CoreLogicGroup, S_BonusLifecycle>(world);
  AddDoubleGatherSync(world);
  AddStatisticsSystems(world);
  AddAdsSystems(world);
  AddSubscriptionSync(world);
  AddSubscriptionOffers(world);
  AddContractSync(world);
  AddGearSync(world);
  AddQuestSystems(world);
  AddDailyRewardSync(world);
  AddTimerRewardSync(world);
  AddStartSequence(world);
  AddClientSkins(world);
  AddObstacleSystems(world);
  AddObstacleGifts(world);
  AddChestSystems(world);
  AddTurnOffSystem(world);
  AddShopSync(world);
  AddGearChestSync(world);
  AddOfferSync(world);
  AddOfferObjectVisibility(world);
  AddPositionReports(world);
  // The camera comes last, because it follows what is seen in this frame.
  AddMonsterViewSystems(world);
  AddRoomForFights(world);
  AddHeroViewSystems(world);
  AddCameraSystems(world);
}

}  // namespace Varnholt::Client
