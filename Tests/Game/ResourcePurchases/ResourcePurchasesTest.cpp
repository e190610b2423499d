#include <gmock/gmock.h>

#include "App/Client/ResourcePurchases/PurchaseAnswers.h"
#include "App/Common/Components/Contracts.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Components/MapObjects.h"
#include "App/Common/Messages/ResourceMessages.h"
#include "App/Common/Systems/S_Cooldowns.h"
#include "App/Server/ResourcePurchases/ResourcePurchases.h"
#include "App/Server/Transactions/ServerTransactionManager.h"
#include "Tests/Common/FullMap.h"
#include "Tests/Common/TestGame.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt {
namespace {

using namespace Common;

constexpr ItemType Money = ItemType::Skipit;

struct ResourcePurchases : testing::Test {
  explicit ResourcePurchases(const ItemAmountSerializable& reward = {ItemType::Wood, 10},
                             bool isRepeatable = true) {
    Content.Config.CommonPrices.AdsSkipPrice = {Money, 2};
    MapChestConfig& chest = Content.Map.Chests[0];
    chest.Reward = reward;
    chest.IsRepeatable = isRepeatable;
    chest.CooldownInSeconds = 60;
    AddSystems<CoreLogicGroup, S_CooldownUpdate>(Game.Server.World);
    Server::AddResourcePurchases(Game.Server.World);
    Client::AddPurchaseAnswers(Game.Client.World);
    Game.Server.Services.Add(Trades);
    Game.Step();
    Trades.SetWorld(Game.Server.World);
    Game.Storage.Saved.clear();
    Chest = Game.Server.World.SingleEntity<C_ChestTag>();
    ChestId = Game.Server.World.At<C_EntityId>(Chest).EntityId;
  }

  void Buy(bool forMoney, PurchasedResourceSource source = PurchasedResourceSource::Chest) {
    Game.SendToServer(RequestResourcePurchaseNetworkMessage{
        .EntityId = ChestId,
        .IsUseHardCurrency = forMoney,
        .Source = source,
        .PromisedByAd = Game.Server.World.At<C_ResourcePurchasing>(Chest).PurchaseByAds});
  }
  int Count(ItemType type) { return Game.Server.HeroInventory().GetItemAmount(type); }

  FullMap Content;
  TestGame Game{Content};
  Server::ServerTransactionManager Trades;
  Engine::Entity Chest;
  int ChestId = 0;
};

TEST_F(ResourcePurchases, AChestRestsAfterEachReward) {
  // As in workshops, who pays gets more.
  Game.Server.World.At<C_ResourcePurchasing>(Chest).PurchaseByAds.Amount = 7;
  Game.Server.HeroInventory().AddItem(Money, 10);
  Buy(true);
  Buy(true);  // too fast
  Game.Step();
  EXPECT_EQ(Count(ItemType::Wood), 10);
  Game.Step();
  const Engine::Entity seen = Game.Client.World.SingleEntity<C_ChestTag>();
  ASSERT_TRUE(Game.Client.World.IsEnabled<C_ResourcePurchasingAnimation>(seen));
  EXPECT_EQ(Game.Client.World.At<C_ResourcePurchasingAnimation>(seen).ItemAmount.Amount, 10);

  Buy(true);
  Game.Step(50);
  EXPECT_EQ(Count(ItemType::Wood), 10) << "not yet";
  Game.Step(20);
  Buy(true);
  Game.Step();
  EXPECT_EQ(Count(ItemType::Wood), 20);
}

TEST_F(ResourcePurchases, NothingIsGivenForTooLittle) {
  Game.Server.HeroInventory().AddItem(Money, 1);
  Buy(true);
  Game.Step();
  EXPECT_EQ(Count(ItemType::Wood), 0);
  EXPECT_EQ(Count(Money), 1);

  Game.Server.HeroInventory().AddItem(Money, 2);
  Buy(true, PurchasedResourceSource::Converter);  // it is no converter
  Buy(true);
  Game.Step();
  EXPECT_EQ(Count(ItemType::Wood), 10);
  EXPECT_EQ(Count(Money), 1);
}

struct ChestForOnce : ResourcePurchases {
  ChestForOnce() : ResourcePurchases({ItemType::PotatoChips, 1, "2"}, false) {}
};

TEST_F(ChestForOnce, IsGoneForGood) {
  Buy(false);
  Game.Step();
  EXPECT_TRUE(Game.Server.HeroInventory().HasItemAmount({ItemType::PotatoChips, 1, 2}));
  EXPECT_FALSE(Game.Server.World.Has<C_EntityIdCleanupTag>(Chest));
  EXPECT_THAT(Game.Storage.Saved, testing::Contains(Chest));
}

struct ChestWithAxe : ResourcePurchases {
  ChestWithAxe() : ResourcePurchases({ItemType::Axe, 1}, false) {}
};

TEST_F(ChestWithAxe, IsGoneOnceTheHeroHasSuchAnAxe) {
  Game.Server.HeroInventory().AddItem(Money, 10);
  Game.Step();
  EXPECT_TRUE(Game.Server.World.Has<C_EntityIdCleanupTag>(Chest));
  Game.Server.HeroInventory().AddItem(ItemType::Axe, 1);
  Buy(true);
  Game.Step();
  EXPECT_EQ(Count(Money), 10);
  EXPECT_FALSE(Game.Server.World.Has<C_EntityIdCleanupTag>(Chest));
}

}  // namespace
}  // namespace Varnholt
