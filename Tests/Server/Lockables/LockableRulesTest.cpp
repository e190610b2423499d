#include "App/Common/Components/Colliders.h"
#include "App/Server/Lockables/LockableRules.h"

#include <gmock/gmock.h>

#include "App/Common/Components/Contracts.h"
#include "App/Common/Components/Lockables.h"
#include "App/Common/Components/Map.h"
#include "App/Common/Components/MapObjects.h"
#include "App/Common/Components/Quests.h"
#include "App/Common/Entities/TokenRegistry.h"
#include "App/Common/Messages/InventoryMessages.h"
#include "App/Common/Messages/LockableMessages.h"
#include "App/Common/Messages/MapObjectMessages.h"
#include "App/Common/Requirements/RequirementsHelper.h"
#include "App/Server/Lockables/ServerLockableManager.h"
#include "App/Server/Transactions/ServerTransactionManager.h"
#include "Tests/Common/FullMap.h"
#include "Tests/Common/TestGame.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Server {
namespace {

using namespace Common;
using testing::Contains;
using testing::ElementsAre;

// Hex 0_1 is for sale from 0_0, and 0_2 from 0_1.
struct Lockables : testing::Test {
  Lockables() {
    HexConfig next = SmallContent::Hex({0, 2});
    next.UnlockerPlatformParentHex = {0, 1};
    next.UnlockPrice = {{ItemType::Wood, 3}};
    Content.Map.HexField.push_back(next);
  }

  void Start() {
    Content.Map.CompleteTags();
    Game = std::make_unique<TestGame>(Content);
    Game->Server.Services.Add(Transactions);
    Game->Server.Services.Add(Manager);
    Game->Step();
    Transactions.SetWorld(Game->Server.World);
    Manager.SetWorld(Game->Server.World);
    AddLockableRules(Game->Server.World);
    Game->Step();
  }
  void Step() {
    Game->Settle();
    Transactions.ApplyTransactions();
  }

  template <class C>
  bool Has(std::string_view name) {
    return Game->Server.World.Has<C>(Game->Server.Find(name));
  }
  int IdOf(std::string_view name) { return Game->Server.At<C_EntityId>(name).EntityId; }
  void Pay(std::string_view platform, ItemType type, int amount) {
    Game->SendToServer(LockableTransactionRequestNetworkMessage{
        {type, amount}, EntityRegistry::HeroEntityId, IdOf(platform)});
  }
  int Wood(std::string_view holder) { return Game->Server.InventoryOf(holder).GetItemAmount(ItemType::Wood); }

  FullMap Content;
  ServerTransactionManager Transactions;
  ServerLockableManager Manager;
  std::unique_ptr<TestGame> Game;
};

TEST_F(Lockables, TakeNoMoreThanThePriceAndOpenTheWayToTheNext) {
  Start();
  TestWorld& server = Game->Server;
  server.HeroInventory().AddItem(ItemType::Wood, 20);
  const Engine::Entity platform = server.Find("UnlockerForHex_0_1");
  EXPECT_TRUE(Has<C_LockableShowState_Hidden>("UnlockerForHex_0_2"));

  for (const int amount : {-3, 0, 4}) Pay("UnlockerForHex_0_1", ItemType::Wood, amount);
  Pay("UnlockerForHex_0_1", ItemType::HeroLevel, 1);
  Step();
  EXPECT_EQ(Wood("HeroEntity"), 16);
  EXPECT_EQ(Wood("UnlockerForHex_0_1"), 4);
  EXPECT_TRUE(Has<C_LockableLockState_Locked>("Hex_0_1"));

  for (int i = 0; i < 2; ++i) Pay("UnlockerForHex_0_1", ItemType::Wood, 4);
  const int platformId = IdOf("UnlockerForHex_0_1");
  Step();
  EXPECT_EQ(Wood("HeroEntity"), 15);
  EXPECT_TRUE(IsOpen(server.World, server.Find("Hex_0_1")));
  EXPECT_TRUE(Has<C_LockableShowState_Shown>("UnlockerForHex_0_2"));
  for (const CS_HexChildrenGO& child : server.At<CS_HexChildrenGO>("Hex_0_1"))
    EXPECT_NE(child.GOEntity, platform);
  EXPECT_THAT(Game->Storage.Deleted, ElementsAre(platform));

  // The hero's last payments may find the platform gone.
  server.World.Destroy(platform);
  Game->SendToServer(LockableTransactionRequestNetworkMessage{
      {ItemType::Wood, 4}, EntityRegistry::HeroEntityId, platformId});
  Step();
  EXPECT_EQ(Wood("HeroEntity"), 15);
}

TEST_F(Lockables, WaitForTheHeroAndForAllThatHasToBeOpen) {
  HexConfig& hex = Content.Map.HexField.at(1);
  hex.UnlockPrice.push_back({ItemType::HeroLevel, 2});
  Start();
  Inventory& hero = Game->Server.HeroInventory();
  hero.AddItem(ItemType::Wood, 5);
  Pay("UnlockerForHex_0_1", ItemType::Wood, 5);
  Step();
  EXPECT_EQ(Wood("HeroEntity"), 0);
  EXPECT_TRUE(Has<C_LockableLockState_Locked>("Hex_0_1"));

  hero.SetItemAmount(ItemType::HeroLevel, 2);
  Step();
  EXPECT_TRUE(Has<C_LockableLockState_Unlocked>("Hex_0_1"));
}

TEST_F(Lockables, GiveWhatTheyHoldWhenTheyOpen) {
  const auto scenario = std::make_shared<ScenarioConfig>();
  scenario->Id = "beach";
  HexConfig& hex = Content.Map.HexField.at(1);
  hex.OnUnlockHexToken = "beach_found";
  hex.OnUnlockScenario.Asset = scenario;
  LockableObjectConfig& object = Content.Map.LockableObjects.at(0);
  object.RewardsOnUnlock = {{ItemType::PotatoChips, 1, "2"}, {ItemType::Token, 0, "chips_found"}};
  Start();
  Game->Server.InventoryOf("UnlockerForHex_0_1").AddItem(ItemType::Wood, 5);
  Manager.Unlock(Game->Server.World.SingleEntity<C_LockableObjectConfig>());
  Step();
  Step();
  const Inventory& hero = Game->Server.HeroInventory();
  for (const char* const token : {"beach_found", "chips_found"})
    EXPECT_TRUE(hero.HasDataItem(ItemType::Token, TokenRegistry::GetIntToken(token))) << token;
  EXPECT_TRUE(hero.HasItemAmount({ItemType::PotatoChips, 1, 2}));
  EXPECT_THAT(Game->Server.At<C_StartedScenariosData>("StartedScenarios").ScenarioIds, ElementsAre("beach"));
}

TEST_F(Lockables, AreUsedWhileTheirInteractionAreaIsThere) {
  Start();
  Engine::World& world = Game->Server.World;
  std::vector<bool> told;
  const Engine::Subscription listener =
      Game->Network.ClientDispatcher().Subscribe<SetInteractionAreaVisibilityNetworkMessage>(
          [&](const auto& message) { told.push_back(message->IsVisible); });
  const Engine::Entity obstacle = world.SingleEntity<C_ObstacleTag>();
  const FullIdTag tag = world.At<C_FullIdTag>(obstacle).FullIdTag;
  for (const bool isVisible : {false, true}) {
    Game->SendToServer(RequestInteractionAreaVisibilityNetworkMessage{tag, isVisible});
  }
  Step();
  Step();
  EXPECT_TRUE(world.IsEnabled<C_InteractiveAreaShown>(obstacle));
  EXPECT_THAT(told, ElementsAre(false, true));
  EXPECT_THAT(Game->Storage.Saved, Contains(obstacle));

  // An area that was off when the map was loaded can be switched on as well.
  const Engine::Entity door = world.SingleEntity<C_LockableObjectTag>();
  EXPECT_TRUE(SetInteractionAreaVisibility(world, world.At<C_FullIdTag>(door).FullIdTag, true));
  EXPECT_TRUE(world.IsEnabled<CS_InteractableColliders>(door));

  FullIdTag elsewhere = tag;
  elsewhere.MapId = "other";
  EXPECT_FALSE(SetInteractionAreaVisibility(world, elsewhere, false));
}

}  // namespace
}  // namespace Varnholt::Server
