/*
 * Orders work from a converter, a workbench and a trader over the network of a test game, lets
 * time pass and checks the hero's items, the workshops' stock and the messages sent to the client.
 * Content and SavedWorkbenches have to be filled before Start, which builds the game from them.
 * Order sends a request and lets it settle, while Step moves the clock. Messages gather in Told
 * until WhatIsTold takes them out, so each check sees only what is new since the last.
 */
#include "App/Server/Contracts/ServerContracts.h"

#include <gmock/gmock.h>

#include "App/Common/Components/Contracts.h"
#include "App/Common/Entities/TokenRegistry.h"
#include "App/Common/Messages/ContractMessages.h"
#include "App/Server/Transactions/ServerTransactionManager.h"
#include "Tests/Common/FullMap.h"
#include "Tests/Common/TestGame.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Server {
namespace {

using namespace Common;
using testing::ElementsAre;
using testing::IsEmpty;
using enum ItemType;

// The converter makes 1 plank of 5 wood in a minute, the workbench an axe in half a minute.
struct Contracts : testing::Test {
  Contracts() {
    Content.Config.GameObjectConfigs.Converters[0].Contract.Duration = 60;
    for (ContractConfig& contract : Content.Config.GameObjectConfigs.Workbenches[0].Contracts) {
      contract.Duration = 30;
      contract.Requirements = {{Wood, 10}};
    }
  }

  void Start() {
    // Each call replaces the game, so a test that starts twice gets a hero without the items of
    // the first round.
    Game = std::make_unique<TestGame>(Content);
    Game->Server.Services.Add(Transactions);
    // The saved workbenches go in before the first step, and the workshops are looked up after it.
    Game->Storage.Workbenches = SavedWorkbenches;
    Game->Step();
    Transactions.SetWorld(Game->Server.World);
    AddContracts(Game->Server.World);
    Engine::World& world = Game->Server.World;
    Workshops = {{"converter", world.SingleEntity<C_ConverterTag>()},
                 {"workbench", world.SingleEntity<C_WorkbenchTag>()},
                 {"trader", world.SingleEntity<C_ContractProviderTag>()}};
    // Switched on by hand for all three, so that the tests can order right away.
    for (const auto& [name, workshop] : Workshops) world.Enable<C_ContractProcessAvailableTag>(workshop);
    Subscribe<ContractStartNetworkMessage>("start");
    Subscribe<ContractFinishNetworkMessage>("finish");
    Subscribe<ContractSwitchNetworkMessage>("switch");
    Subscribe<OrderedToolNetworkMessage>("ordered tool");
  }
  template <class T>
  void Subscribe(const std::string& name) {
    // Keeps its own copy of the name but points to the fixture, whose Told it fills in the order
    // of arrival.
    Subscriptions += Game->Network.ClientDispatcher().Subscribe<T>(
        [this, name](const Borrowed<T>&) { Told.push_back(name); });
  }

  // Does not let the game settle, so two requests can be on their way at once. The index chooses
  // among the contracts of the workshop.
  void Send(const std::string& workshop, int count, int index = 0) {
    Game->SendToServer(ContractStartRequestNetworkMessage{
        Game->Server.World.At<C_EntityId>(Workshops[workshop]).EntityId, index, count});
  }
  void Order(const std::string& workshop, int count, int index = 0) {
    Send(workshop, count, index);
    Game->Settle();
  }
  int Owned(ItemType type) { return Game->Server.HeroInventory().GetItemAmount(type); }
  // What is paid for but not yet begun. The materials of the piece in work have already left the
  // stock.
  int Stock(const std::string& workshop, ItemType type) {
    return Game->Server.World.At<C_Inventory>(Workshops[workshop]).Inventory->GetItemAmount(type);
  }
  bool IsWorking(const std::string& workshop) {
    return Game->Server.World.IsEnabled<C_ContractProcess>(Workshops[workshop]);
  }
  std::vector<std::string> WhatIsTold() {
    // Delivers waiting messages without letting time pass, so that asking does not move any work
    // forward.
    Game->Step(0);
    return std::exchange(Told, {});
  }

  FullMap Content;
  std::vector<WorkbenchSerializable> SavedWorkbenches;
  ServerTransactionManager Transactions;
  std::unique_ptr<TestGame> Game;
  std::map<std::string, Engine::Entity> Workshops;
  std::vector<std::string> Told;
  // Declared last and therefore destroyed first, while Told and the game that the handlers belong
  // to still exist.
  Engine::Subscriptions Subscriptions;
};

TEST_F(Contracts, ConvertersWorkOffWhatWasPaidForAtOnce) {
  Start();
  Game->Server.HeroInventory().AddItem(Wood, 27);
  Order("converter", 3);
  EXPECT_EQ(Owned(Wood), 12);
  // Three planks cost 15 of the 27 wood, and 5 of those are already in work.
  EXPECT_EQ(Stock("converter", Wood), 10);
  EXPECT_THAT(WhatIsTold(), ElementsAre("start"));
  // More can be ordered while the converter works, but not more than the hero can pay for, nor less than
  // nothing.
  for (const int count : {3, 0, -2, 2'000'000'000}) Order("converter", count);
  // The 12 wood would pay for two more, but an order for three is refused as a whole, not cut
  // down. Two billion pieces would cost ten billion wood, more than a 32-bit number holds, and
  // must not slip through either.
  EXPECT_EQ(Owned(Wood), 12);
  Order("converter", 1);
  EXPECT_EQ(Stock("converter", Wood), 15);

  Game->Step(60);
  EXPECT_EQ(Owned(Plank), 1);
  EXPECT_THAT(WhatIsTold(), ElementsAre("finish", "start"));
  // A second more than each piece needs. One plank was done before, so three more rounds make
  // four.
  for (int i = 0; i < 3; ++i) Game->Step(61);
  EXPECT_EQ(Owned(Plank), 4);
  EXPECT_EQ(Stock("converter", Wood), 0);
  EXPECT_FALSE(IsWorking("converter"));
}

TEST_F(Contracts, MuchIsDoneWhenThePlayerComesBack) {
  Start();
  Game->Server.HeroInventory().AddItem(Wood, 50);
  Order("converter", 10);
  // Four whole minutes make four planks. The fifth has left the stock, so 5 of the 10 orders
  // remain there, which is 25 wood.
  Game->Step(4 * 60 + 45);
  EXPECT_EQ(Owned(Plank), 4);
  EXPECT_EQ(Stock("converter", Wood), 25);
  // The next one begins now.
  Game->Step(59);
  EXPECT_EQ(Owned(Plank), 4);
  // If the 45 seconds left over had counted, the fifth plank would have come after another 15. It
  // takes a full minute from the return.
  Game->Step(2);
  EXPECT_EQ(Owned(Plank), 5);

  // Time enough for 60 planks, but only the ten that were paid for are made.
  Game->Step(3600);
  EXPECT_EQ(Owned(Plank), 10);
  EXPECT_EQ(Stock("converter", Wood), 0);
  EXPECT_FALSE(IsWorking("converter"));
}

TEST_F(Contracts, WorkbenchesMakeOneToolAfterTheOther) {
  Start();
  Game->Server.HeroInventory().AddItem(Wood, 100);
  Order("workbench", 1);
  Order("workbench", 1);
  // The second order came while the first was in work, so only one axe was paid for.
  EXPECT_EQ(Owned(Wood), 90);
  Game->Step(31);
  EXPECT_EQ(Game->Server.HeroInventory().GetLastObtainedItemTier(Axe), 1);
  EXPECT_THAT(WhatIsTold(), ElementsAre("start", "finish", "ordered tool", "switch"));
  Order("workbench", 1);
  // The hero already has the tool of contract 0, so ordering it again costs nothing and starts
  // nothing.
  EXPECT_EQ(Owned(Wood), 90);

  // The hero has bought the next axe elsewhere.
  Game->Server.HeroInventory().AddItem(Axe, 2);
  Game->Step();
  EXPECT_THAT(WhatIsTold(), ElementsAre("switch"));
  // Contract index 2 makes the axe of tier 3: the index is one less than the tier.
  Order("workbench", 1, 2);
  Game->Step(31);
  EXPECT_EQ(Game->Server.HeroInventory().GetLastObtainedItemTier(Axe), 3);
  WhatIsTold();
  // There is no better axe, so nothing is taken for one.
  Order("workbench", 1, 2);
  EXPECT_EQ(Owned(Wood), 80);
  EXPECT_THAT(WhatIsTold(), IsEmpty());
}

// The hero has ordered the second axe on another map and left.
TEST_F(Contracts, AToolFromAnotherMapIsReadyOnArrival) {
  auto left = std::make_shared<MapConfig>(Content.Map);
  left->Id = "left";
  Content.Config.MapConfigs.push_back(left);
  // The copy above was taken earlier, so only the other map still has a workbench.
  Content.Map.Workbenches.clear();
  WorkbenchSerializable& saved = SavedWorkbenches.emplace_back();
  saved.MapId = left->Id;
  saved.EntityId = 1000;
  saved.Id = "1";
  // Index 1 is the second contract, hence the axe of tier 2 expected below.
  saved.CurrentContractIdx = 1;
  saved.CurrentContractStartTime = Engine::DateTime::FromDate(2026, 1, 1);
  Start();
  Game->Step();
  EXPECT_EQ(Game->Server.HeroInventory().GetLastObtainedItemTier(Axe), 2);
  EXPECT_THAT(WhatIsTold(), ElementsAre("ordered tool"));
}

TEST_F(Contracts, BeginOnlyWhenTheyAreOrdered) {
  ContractProviderConfig& trader = Content.Map.ContractProviders[0];
  trader.ContractKind = ContractKind::Single;
  // The two conditions look alike but are not: one asks for nothing at all, the other for a level
  // that any hero has.
  for (const ItemAmounts& condition : {ItemAmounts{}, ItemAmounts{{HeroLevel, 0}}}) {
    trader.Contracts[0].Requirements = condition;
    Start();
    for (int i = 0; i < 5; ++i) Game->Step(10);
    EXPECT_EQ(Owned(Plank), 0);
    Order("trader", 1);
    for (int i = 0; i < 5; ++i) Game->Step(10);
    // A contract with an empty list of requirements cannot be ordered, so that round stays without
    // a plank.
    EXPECT_EQ(Owned(Plank), condition.empty() ? 0 : 1);
  }
}

TEST_F(Contracts, WorkbenchesHearThatTheHeroHasTheBestTool) {
  Start();
  Game->Server.HeroInventory().AddItem(Axe, 2);
  Game->Step();
  // Throws away what the axe of tier 2 caused, so that the next check sees only the news of the
  // best one.
  WhatIsTold();
  Game->Server.HeroInventory().AddItem(Axe, 3);
  Game->Step();
  EXPECT_THAT(WhatIsTold(), ElementsAre("switch"));
  Game->Step();
  // The switch is told once, when the tool changes, and not repeated at each step.
  EXPECT_THAT(WhatIsTold(), IsEmpty());
}

// The hero has bought a better axe while the workbench was busy with his next one.
TEST_F(Contracts, NobodyIsToldOfAToolThatComesTooLate) {
  Start();
  Game->Server.HeroInventory().AddItem(Wood, 10);
  Order("workbench", 1);
  Game->Server.HeroInventory().AddItem(Axe, 2);
  Game->Step(31);
  // The work ends as usual, but "ordered tool" is missing: the axe of tier 1 is finished when the
  // hero already has tier 2.
  EXPECT_THAT(WhatIsTold(), ElementsAre("start", "finish", "switch"));
}

TEST_F(Contracts, TradersTradeOnce) {
  Start();
  Game->Server.HeroInventory().AddItem(Wood, 10);
  Order("trader", 2);
  // The trader has one trade to give, so an order for two is refused whole and nothing is paid.
  EXPECT_EQ(Owned(Wood), 10);
  // Both requests leave before the server has answered either. Only one may go through, as the
  // single plank below shows.
  Send("trader", 1);
  Order("trader", 1);
  Game->Step(1);
  EXPECT_EQ(Owned(Plank), 1);
  Order("trader", 1);
  // One trade costs 2 wood. Neither the doubled request nor the late one has taken more.
  EXPECT_EQ(Owned(Wood), 8);
  EXPECT_TRUE(Game->Server.World.IsEnabled<C_WasCompletedContracts>(Workshops["trader"]));
}

TEST_F(Contracts, AskForMoreThanResources) {
  const int key = TokenRegistry::GetIntToken("key");
  ItemAmounts& asked = Content.Config.GameObjectConfigs.Converters[0].Contract.Requirements;
  // One number for each requirement in the list below, in the same order: 5 wood, level 3, and 0
  // for the token.
  Content.Map.Converters[0].RequirementAmount = {5, 3, 0};
  asked = {{Wood, 5}, {HeroLevel, 3}, {Token, 0, "key"}};
  Start();
  Inventory& hero = Game->Server.HeroInventory();
  hero.AddItem(Wood, 5);
  hero.SetItemAmount(HeroLevel, 2);
  hero.AddDataItem(Token, key);
  // Refused because the level is 2 of 3, though wood and key are there. The next order has the
  // level but lacks the key.
  Order("converter", 1);
  hero.SetItemAmount(HeroLevel, 3);
  hero.RemoveItem(Token, key);
  Order("converter", 1);
  // A refused order takes nothing, not even the part that the hero could pay.
  EXPECT_EQ(Owned(Wood), 5);
  hero.AddDataItem(Token, key);
  Order("converter", 1);
  EXPECT_EQ(Owned(Wood), 0);
  EXPECT_TRUE(IsWorking("converter"));
  // The level is a condition and not a price: the wood is gone, but the level stays at 3.
  EXPECT_EQ(Owned(HeroLevel), 3);
}

}  // namespace
}  // namespace Varnholt::Server
