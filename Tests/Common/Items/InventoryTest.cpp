/*
 * Checks how the inventory stores different kinds of items: counted stacks, tools by tier, skins
 * as a set of values and gear by rarity. It also checks what listeners are told and when a price
 * can be paid. The fixture records the changes of one inventory, so the tests can compare both the
 * state and the events that led to it.
 */
#include "App/Common/Items/Inventory.h"

#include <gtest/gtest.h>

#include "App/Common/Items/InventoryUtils.h"
#include "Tests/Common/TestGame.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Common {
namespace {

using Change = std::pair<ItemType, int>;

struct Inventories : testing::Test {
  Inventory Hero;
  std::vector<Change> Changes;
  // Captures the fixture and writes to Changes, so it is declared after Hero and Changes: it is
  // built after them and destroyed first.
  Engine::Subscription Listener =
      Hero.OnItemChange.Subscribe([this](ItemType type, int number) { Changes.emplace_back(type, number); });
};

// Listeners get the new total, not the difference: 5, then 5 + 3 = 8, then 8 - 10 = -2, as a
// removal is not cut off at zero. Two additions of the largest int would overflow, so the total
// stops at MostOfAKind.
TEST_F(Inventories, CountWhatStacks) {
  Hero.AddItem({ItemType::Wood, 5});
  Hero.AddItem({ItemType::Wood, 3});
  Hero.RemoveItem({ItemType::Wood, 10});
  EXPECT_EQ(Changes, (std::vector<Change>{{ItemType::Wood, 5}, {ItemType::Wood, 8}, {ItemType::Wood, -2}}));
  // An item that was never added does not count as held, even for an amount of 0.
  EXPECT_FALSE(Hero.HasItemAmount({ItemType::Plank, 0}));
  for (int i = 0; i < 2; ++i) Hero.AddItem({ItemType::Wood, std::numeric_limits<int>::max()});
  EXPECT_EQ(Hero.GetItemAmount(ItemType::Wood), Inventory::MostOfAKind);
}

TEST_F(Inventories, KeepToolsByTier) {
  // The worse ones change nothing.
  for (const int tier : {2, 3, 1, 3}) Hero.AddItem({ItemType::Sword, tier});
  EXPECT_EQ(*Hero.GetTiersForItem(ItemType::Sword), (std::vector<int>{2, 3}));
  // For tools the number asked for is a tier, and the stacked count stays 0.
  EXPECT_TRUE(Hero.HasItemAmount({ItemType::Sword, 2}));
  EXPECT_FALSE(Hero.HasItemAmount({ItemType::Sword, 4}));
  EXPECT_EQ(Hero.GetItemAmount(ItemType::Sword), 0);
}

TEST_F(Inventories, KeepEveryTokenAndSkinOnce) {
  std::vector<Change> added;
  const Engine::Subscription listener =
      Hero.OnDataItemAdded.Subscribe([&](ItemType type, int value) { added.emplace_back(type, value); });
  for (const int skin : {1, 2, 1}) Hero.AddItem({ItemType::Skin, skin});
  // Replacing {1, 2} by {1, 3} announces only 3 as added, since 1 was there already. The loss of 2
  // shows up as a change of -1.
  Hero.SetDataItems(ItemType::Skin, {1, 3});
  EXPECT_EQ(*Hero.GetDataItems(ItemType::Skin), (std::vector<int>{1, 3}));
  EXPECT_EQ(added, (std::vector<Change>{{ItemType::Skin, 1}, {ItemType::Skin, 2}, {ItemType::Skin, 3}}));
  EXPECT_EQ(Changes.back(), Change(ItemType::Skin, -1));
  EXPECT_TRUE(Hero.HasDataItem(ItemType::Skin, 3));
  EXPECT_FALSE(Hero.HasItemAmount({ItemType::Skin, 1}));
}

// Each rarity has its own count: 2 - 1 leaves one of rarity 3, which does not serve a request for
// rarity 2.
TEST_F(Inventories, CountGearByRarity) {
  Hero.AddItem({ItemType::Gum, 2, 3});
  Hero.RemoveItem({ItemType::Gum, 1, 3});
  EXPECT_TRUE(Hero.HasItemAmount({ItemType::Gum, 1, 3}));
  EXPECT_FALSE(Hero.HasItemAmount({ItemType::Gum, 1, 2}));
}

TEST(Prices, OfNothingAreFree) {
  SmallContent content;
  TestGame game(content);
  game.Step();
  EXPECT_TRUE(CanPay(game.Client.World, {ItemType::HardCurrency, 0}));
  EXPECT_FALSE(CanPay(game.Client.World, {ItemType::HardCurrency, 1}));
  EXPECT_FALSE(CanPay(game.Client.World, {ItemType::None, 0})) << "it has no price";
}

}  // namespace
}  // namespace Varnholt::Common
