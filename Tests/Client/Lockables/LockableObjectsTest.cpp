#include "App/Client/Lockables/LockableObjectSystems.h"

#include "App/Client/Lockables/LockableSystems.h"
#include "App/Client/Teleports/TeleportSystems.h"
#include "App/Client/Teleports/TeleportationManager.h"
#include "App/Common/Components/Colliders.h"
#include "App/Common/Components/Deposits.h"
#include "App/Common/Components/MapObjects.h"
#include "App/Common/Components/Units.h"
#include "App/Common/Messages/LockableMessages.h"
#include "App/Common/Requirements/RequirementsHelper.h"
#include "Engine/Render/Models/Model.h"
#include "Tests/Client/Map/MapViewsTest.h"
#include "Tests/Common/FullMap.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Client {
namespace {

using namespace Common;

constexpr HexCoords Open{0, 0};

// A broken cart and a boarded-up cave, both for wood.
struct LockableObjects : MapViewsTest {
  LockableObjects() {
    GameObjectConfigs& types = Content.Config.GameObjectConfigs;
    types.LockableObjects.resize(1);
    types.LockableObjects[0].Type = LockableObjectType::MineCart;
    types.LockableObjects[0].Colliders = {{.Radius = 0.8f}};
    types.LockableObjects[0].AdditionalLockedStateCollider = {{.Radius = 1}};
    types.LockableObjects[0].IsUnlockWithAnimation = true;
    types.Teleports.resize(1);
    types.Teleports[0].Type = TeleportType::CaveGate;
    types.Teleports[0].InteractablePanelConfig.Offset = {0, 0, 2};

    Content.Map.LockableObjects = {On<LockableObjectConfig>(Open)};
    Content.Map.LockableObjects[0].Type = LockableObjectType::MineCart;
    Content.Map.LockableObjects[0].UnlockPrice = {{ItemType::Wood, 5}};
    Content.Map.Teleports = {On<TeleportConfig>(Open)};
    Content.Map.Teleports[0].Type = TeleportType::CaveGate;
    Content.Map.Teleports[0].UnlockPrice = {{ItemType::Wood, 5}};
    Content.Map.Teleports[0].TargetSpawnPoint = Content.Map.MapProperties.SpawnPoint;
    Content.Map.CompleteTags();
    LoadAs(false);

    Game.Client.Services.Add(Teleports);
    AddLockableObjectViewBuilder(World);
    AddTeleportViewBuilder(World);
    AddLockableSystems(World);
    AddLockableObjectSystems(World);
    AddTeleportation(World);
  }

  void LoadAs(bool isUnlocked) {
    WorldSerializable& save = Game.Save.GameWorld;
    save.LockableObjectsById["1"] = {
        .Id = "1", .IsShown = true, .IsUnlocked = isUnlocked, .IsTurnedOn = true};
    save.TeleportById["1"] = {.Id = "1", .IsShown = true, .IsUnlocked = isUnlocked};
  }
  Engine::Entity Cart() { return World.SingleEntity<C_LockableObjectTag>(); }
  Engine::Entity Cave() { return World.SingleEntity<C_TeleportTag>(); }
  void Unlock(Engine::Entity object) {
    Game.SendToClient(LockableUnlockNetworkMessage{World.At<C_EntityId>(object).EntityId});
  }
  bool IsSeen(MapViewKind kind, const char* part) {
    return Registry.MapView->ParentOf(kind).FindByPath(part)->IsActive();
  }

  TeleportationManager Teleports;
  Engine::World& World = Game.Client.World;
};

TEST_F(LockableObjects, OpenWhileThePlayerWatches) {
  Play(0.3);
  const Engine::Entity barrier = World.At<C_LockableObjectLockedCollidersLink>(Cart()).Entity;
  EXPECT_TRUE(World.IsEnabled<CS_Collider>(Cart()));
  EXPECT_TRUE(World.IsEnabled<CS_Collider>(barrier));
  EXPECT_TRUE(IsSeen(MapViewKind::LockableObjects, "LockableObject_MineCart/Tipped"));
  EXPECT_FALSE(IsSeen(MapViewKind::LockableObjects, "LockableObject_MineCart/Cart"));

  Unlock(Cart());
  Play(0.2);
  EXPECT_FALSE(World.IsEnabled<CS_Collider>(barrier));
  EXPECT_TRUE(IsSeen(MapViewKind::LockableObjects, "LockableObject_MineCart/Cart"));
  EXPECT_FALSE(IsOpen(World, Cart()));
  Settle();
  EXPECT_TRUE(IsOpen(World, Cart()));
  EXPECT_FALSE(IsSeen(MapViewKind::LockableObjects, "LockableObject_MineCart/Tipped"));
}

TEST_F(LockableObjects, AreOpenAtOnceWhenTheMapComesUp) {
  LoadAs(true);
  Play(0.3);
  EXPECT_TRUE(IsSeen(MapViewKind::LockableObjects, "LockableObject_MineCart/Cart"));
  EXPECT_FALSE(IsSeen(MapViewKind::Teleports, "Teleport_CaveGate/Boards"));
  EXPECT_TRUE(World.IsEnabled<CS_InteractableColliders>(Cave()));
}

TEST_F(LockableObjects, LeadAwayOnceTheyAreOpen) {
  const auto enter = [this] {
    World.At<C_Interaction>(Cave()).State = ProcessState::JustStarted;
    World.Enable<C_Interaction>(Cave());
    Game.Step();
    World.At<C_Interaction>(Cave()).State = ProcessState::InProcess;
  };
  const auto isLeaving = [this] {
    return std::exchange(Game.Client.At<C_Respawn>("HeroEntity").RequestedState, RespawnState::None) ==
           RespawnState::Placed;
  };
  Play(0.3);
  Teleports.SetWorld(World);
  isLeaving();
  EXPECT_FALSE(IsSeen(MapViewKind::Teleports, "Teleport_CaveGate/Area"));
  EXPECT_FALSE(World.IsEnabled<CS_InteractableColliders>(Cave()));
  enter();
  EXPECT_FALSE(isLeaving());

  Unlock(Cave());
  // Whoever walks in at once is taken along when the gate is open.
  Play(0.1);
  EXPECT_FALSE(World.IsEnabled<CS_InteractableColliders>(Cave()));
  Settle();
  EXPECT_TRUE(World.IsEnabled<CS_InteractableColliders>(Cave()));
  EXPECT_TRUE(IsSeen(MapViewKind::Teleports, "Teleport_CaveGate/Area"));
  enter();
  EXPECT_TRUE(isLeaving());
  Game.Step();
  EXPECT_FALSE(isLeaving());
}

TEST_F(LockableObjects, LightALampForEachMachineThatRuns) {
  Content.Config.GameObjectConfigs.Teleports[0].Type = TeleportType::CorpBaseGates;
  Content.Map.Teleports[0].Type = TeleportType::CorpBaseGates;
  Content.Map.Teleports[0].UnlockPrice = {{ItemType::LockableObjectUnlocked, 1},
                                          {ItemType::LockableObjectUnlocked, 7}};
  Play(0.3);
  const auto isOn = [this](const std::string& lamp) {
    Engine::SceneObject* const found =
        Registry.MapView->ParentOf(MapViewKind::Teleports).FindByPath("Teleport_CorpBaseGates/" + lamp);
    return found->Find<Engine::Model>()->Materials().at(0).Key == "LampOn";
  };
  EXPECT_FALSE(isOn("Lamp1"));
  Unlock(Cart());
  Settle();
  EXPECT_TRUE(isOn("Lamp1"));
  EXPECT_FALSE(isOn("Lamp2"));
}

TEST_F(LockableObjects, BringBackAllTheirDepositsTogether) {
  Content.Map.LockableObjects[0].DepositGenerator = {.RespawnDepositTimeInSeconds = 5,
                                                     .GeneratedDepositList = {1, 2}};
  Game.Clock.SetZoneOffset(Engine::TimeSpan::FromHours(5));
  Play(0.3);
  std::vector<Engine::Entity> deposits;
  for (auto [deposit] : World.Query<>().With<C_ResourceDepositTag>()) deposits.push_back(deposit);
  ASSERT_EQ(deposits.size(), 2u);
  const auto useUp = [&](Engine::Entity deposit) {
    World.At<C_ResourceDepositRemainingResourceAmount>(deposit).Amount = 0;
    World.At<C_ResourceDepositLastInteractionTime>(deposit).LastTime = Game.Clock.UtcNow();
  };
  useUp(deposits[0]);
  Play(6);
  EXPECT_FALSE(World.IsEnabled<C_DepositRestoreRequest>(deposits[0]));
  useUp(deposits[1]);
  Play(4.5);
  EXPECT_FALSE(World.IsEnabled<C_DepositRestoreRequest>(deposits[0]));
  Play(1);
  for (const Engine::Entity deposit : deposits)
    EXPECT_TRUE(World.IsEnabled<C_DepositRestoreRequest>(deposit));
}

TEST_F(LockableObjects, LetTheirGuardDieOnceTheyAreOpen) {
  Content.Config.UnitsTypeConfigs.Monsters = {{.Speed = 2, .MaxHealth = 10}};
  Content.Map.LockableObjects[0].MonsterSpawner = {.MonsterConfig = On<MonsterConfig>(Open),
                                                   .MaxMonsterHP = 7};
  Play(0.3);
  const Engine::Entity monster = World.At<C_MonsterEntity>(Cart()).Entity;
  const auto tell = [this](LockableObjectSpawnerState state) {
    Game.SendToClient(
        ChangeLockableObjectSpawnerStateNetworkMessage{World.At<C_EntityId>(Cart()).EntityId, state});
    Play(0.1);
  };
  tell(LockableObjectSpawnerState::Active);
  EXPECT_TRUE(World.Has<C_LockableObjectSpawnerState_Active>(Cart()));
  EXPECT_EQ(World.At<C_MonsterState>(monster).State, MonsterState::Spawned);
  tell(LockableObjectSpawnerState::Deactivated);
  EXPECT_FALSE(World.Has<C_LockableObjectSpawnerState_Active>(Cart()));
  EXPECT_TRUE(World.Has<C_RemoveMonsterAfterDeath>(monster));
}

}  // namespace
}  // namespace Varnholt::Client
