#include "App/Common/Shop/GearChances.h"

#include <gtest/gtest.h>

#include "App/Common/Items/Inventory.h"
#include "Configs/Gears/GearType.h"
#include "Configs/Gears/GearsConfig.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Common {
namespace {

TEST(GearChances, ALegendaryGearComesOnlyOnceUntilAllAreOwned) {
  const GearsConfig gears{.Gears = {{.GearType = GearType::Gum},
                                    {.GearType = GearType::Steroid},
                                    {.GearType = GearType::F24},
                                    {.GearType = GearType::X56}}};
  Inventory hero;
  const auto chance = [&](GearType type) { return GetItemChance(hero, type, RarityType::Legendary, gears); };
  const auto win = [&](ItemType gear) {
    hero.AddTieredStackableItem(gear, 1, static_cast<int>(RarityType::Legendary));
  };
  win(ItemType::Gum);
  win(ItemType::F24);
  EXPECT_EQ(chance(GearType::Gum), 0);
  EXPECT_EQ(chance(GearType::X56), 0.5f);
  EXPECT_EQ(GetItemChance(hero, GearType::Gum, RarityType::Rare, gears), 0.25f);
  win(ItemType::Steroid);
  win(ItemType::X56);
  EXPECT_EQ(chance(GearType::Gum), 0.25f);
}

}  // namespace
}  // namespace Varnholt::Common
