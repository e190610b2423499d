#include "App/Server/Transactions/ServerTransactionManager.h"

#include <gmock/gmock.h>

#include "App/Common/Events/ResourceEvents.h"
#include "App/Common/Messages/InventoryMessages.h"
#include "Tests/Common/TestGame.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Server {
namespace {

using namespace Common;

using testing::ElementsAre;
using testing::Pair;

struct Transactions : testing::Test {
  SmallContent Content;
  TestGame Game{Content};
  ServerTransactionManager Manager;
  // What the client was told, as entity and amount.
  std::vector<std::pair<int, int>> Told;
  Engine::Subscription Listener = Game.Network.ClientDispatcher().Subscribe<SetInventoryValueNetworkMessage>(
      [this](const Borrowed<SetInventoryValueNetworkMessage>& message) {
        Told.push_back({message->EntityId, message->Amount});
      });

  Transactions() {
    Game.Step();
    Manager.SetWorld(Game.Server.World);
    Game.Storage.Saved.clear();
  }

  Inventory& Hero() { return Game.Server.HeroInventory(); }
  int HeroWood() { return Hero().GetItemAmount(ItemType::Wood); }
};

TEST_F(Transactions, WaitTheirTurnAndSeeWhatThoseBeforeThemLeft) {
  const Engine::Entity platform = Game.Server.Find("UnlockerForHex_0_1");
  const int platformId = Game.Server.World.At<C_EntityId>(platform).EntityId;
  std::vector<int> events;
  const Engine::Subscription listener =
      Game.Server.Events.Subscribe<GetResourceEvent>([&](const GetResourceEvent& event) {
        events.push_back(event.ResourceItemAmount.Amount);
        if (events.size() == 1) Manager.AddTransaction(Transaction::Gain({ItemType::Wood, 100}));
      });
  Game.SendToServer(TransactionRequestNetworkMessage{
      {ItemType::Wood, 5}, EntityRegistry::GodEntityId, EntityRegistry::HeroEntityId});
  Game.Step();
  Manager.AddTransaction({{ItemType::Wood, 3}, EntityRegistry::HeroEntityId, platformId});
  Manager.AddTransaction({{ItemType::Wood, 3}, EntityRegistry::HeroEntityId, platformId});
  EXPECT_EQ(HeroWood(), 0);

  Manager.ApplyTransactions();
  Game.Step();
  EXPECT_EQ(HeroWood(), 2);
  EXPECT_EQ(Game.Server.InventoryOf("UnlockerForHex_0_1").GetItemAmount(ItemType::Wood), 3);
  EXPECT_THAT(events, ElementsAre(5, 3));
  EXPECT_THAT(Told, ElementsAre(Pair(EntityRegistry::HeroEntityId, 5), Pair(EntityRegistry::HeroEntityId, 2),
                                Pair(platformId, 3)));

  Manager.ApplyTransactions();
  EXPECT_EQ(HeroWood(), 102);
}

TEST_F(Transactions, ThatCannotBePaidChangeNothing) {
  Hero().SetItemAmount(ItemType::Wood, 12);
  EXPECT_FALSE(Manager.ApplyTransactionImmediate(Transaction::Cost({ItemType::Wood, 50})));
  EXPECT_FALSE(Manager.ApplyTransactionImmediate({{ItemType::Wood, 1}, EntityRegistry::GodEntityId, 7777}));
  Game.Step();
  EXPECT_EQ(HeroWood(), 12);
  EXPECT_TRUE(Told.empty());
}

// The hero has 10 wood and 3 planks.
TEST_F(Transactions, TakeAWholePriceOrNothing) {
  using enum ItemType;
  struct Case {
    std::string What;
    std::vector<ItemAmount> Price;
    bool IsPaid;
    std::vector<Transaction> Waiting = {};
  };
  const Transaction paid = Transaction::Cost({Wood, 8}), gained = Transaction::Gain({Wood, 8});
  const std::vector<Case> cases{
      {"all he has", {{Wood, 10}, {Plank, 3}}, true},
      {"one item short", {{Wood, 10}, {Plank, 4}}, false},
      {"the same item twice", {{Wood, 5}, {Wood, 6}}, false},
      {"no price", {{}}, false},
      {"promised to another", {{Wood, 3}}, false, {paid}},
      {"not promised", {{Wood, 2}, {Plank, 3}}, true, {paid}},
      {"yet to come", {{Wood, 11}}, false, {gained}},
      {"promised of what is yet to come", {{Wood, 10}}, true, {gained, paid}},
      {"promised, but never to be paid", {{Wood, 10}}, true, {Transaction::Cost({Wood, 11})}},
  };
  for (const Case& test : cases) {
    Hero().SetItemAmount(Wood, 10);
    Hero().SetItemAmount(Plank, 3);
    for (const Transaction& waiting : test.Waiting) Manager.AddTransaction(waiting);
    EXPECT_EQ(Manager.Take(test.Price), test.IsPaid) << test.What;
    EXPECT_EQ(HeroWood() + Hero().GetItemAmount(Plank) == 13, !test.IsPaid) << test.What;
    Manager.ApplyTransactions();
    EXPECT_GE(HeroWood(), 0) << test.What;
  }
}

TEST_F(Transactions, MoveOnlyTheTierThatTheyName) {
  Hero().AddTieredStackableItem(ItemType::Gum, 2, 1);
  Hero().AddTieredStackableItem(ItemType::Gum, 4, 3);
  SetInventoryTieredStackableItemNetworkMessage told;
  const Engine::Subscription listener =
      Game.Network.ClientDispatcher().Subscribe<SetInventoryTieredStackableItemNetworkMessage>(
          [&](const Borrowed<SetInventoryTieredStackableItemNetworkMessage>& message) { told = *message; });
  EXPECT_TRUE(Manager.ApplyTransactionImmediate(Transaction::Cost({ItemType::Gum, 3, 3})));
  Game.Step();
  EXPECT_EQ(told.Tier, 3);
  EXPECT_EQ(told.Amount, 1);
  EXPECT_EQ(Hero().GetTieredStackableItemAmount(ItemType::Gum, 1), 2);
}

}  // namespace
}  // namespace Varnholt::Server
