#include "App/Server/Shop/GearChestShop.h"

#include <gtest/gtest.h>

#include "App/Common/Messages/ShopMessages.h"
#include "App/Server/Transactions/ServerTransactionManager.h"
#include "Configs/Gears/GearType.h"
#include "Engine/Core/Random.h"
#include "Tests/Common/TestGame.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Server {
namespace {

using namespace Common;
using enum GearChestOpenWayType;

TEST(GearChests, HoldRaritiesByWeight) {
  const std::vector<RarityWeight> weights{
      {RarityType::Common, 70}, {RarityType::Uncommon, 25}, {RarityType::Rare, 5}};
  EXPECT_EQ(DrawRarity(weights, 0), RarityType::Common);
  EXPECT_EQ(DrawRarity(weights, 0.69f), RarityType::Common);
  EXPECT_EQ(DrawRarity(weights, 0.71f), RarityType::Uncommon);
  EXPECT_EQ(DrawRarity(weights, 0.96f), RarityType::Rare);
  EXPECT_EQ(DrawRarity({{RarityType::Common, 0}, {RarityType::Rare, 5}, {RarityType::Legendary, 0}}, 1),
            RarityType::Rare);
}

TEST(GearChests, GiveEachLegendaryGearOnce) {
  GearsConfig gears;
  gears.Gears = {{.GearType = GearType::Gum}, {.GearType = GearType::F24}, {.GearType = GearType::S22}};
  Inventory hero;
  hero.AddTieredStackableItem(static_cast<ItemType>(GearType::S22), 1,
                              static_cast<int>(RarityType::Legendary));
  EXPECT_EQ(DrawGear(gears, hero, RarityType::Rare, 1), GearType::S22);
  EXPECT_EQ(DrawGear(gears, hero, RarityType::Legendary, 0.4f), GearType::Gum);
  EXPECT_EQ(DrawGear(gears, hero, RarityType::Legendary, 1), GearType::F24);
}

TEST(GearChests, OpenOnceADayForFreeAndElseForAPrice) {
  SmallContent content;
  content.Config.GearsConfig.Gears = {{.GearType = GearType::Gum}};
  content.Config.ShopConfig.GearChestsConfig.Chests = {
      {.Id = 7, .FreeTimerSeconds = 100, .KeyType = ItemType::RareChestKey, .HardCurrencyPrice = 15}};
  TestGame game(content);
  ServerTransactionManager trades;
  Engine::Random chance;
  game.Server.Services.Add(trades);
  game.Server.Services.Add(chance);
  AddGearChestShop(game.Server.World);
  game.Step();
  trades.SetWorld(game.Server.World);
  Inventory& hero = game.Server.HeroInventory();
  const auto open = [&](GearChestOpenWayType way) {
    game.SendToServer(ShopGearChestPurchaseNetworkMessage{7, way});
    game.Settle();
    return hero.GetTieredStackableItemAmount(static_cast<ItemType>(GearType::Gum), 0);
  };
  EXPECT_EQ(open(Free) + open(Keys) + open(Hard), 0);
  game.Step(101);
  EXPECT_EQ(open(Free), 1);
  EXPECT_EQ(open(Free), 1);
  hero.AddItem(ItemType::RareChestKey, 1);
  hero.AddItem(ItemType::HardCurrency, 20);
  EXPECT_EQ(open(Keys), 2);
  EXPECT_EQ(open(Hard), 3);
  EXPECT_EQ(hero.GetItemAmount(ItemType::HardCurrency), 5);
}

}  // namespace
}  // namespace Varnholt::Server
