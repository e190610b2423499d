#include "App/Client/RewardAnimations/BoughtRewards.h"

#include <gmock/gmock.h>

#include "Settings/UISettings.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Client {
namespace {

using namespace Common;
using enum Common::ItemType;
using testing::ElementsAre;

std::vector<std::pair<ItemType, int>> Order(const ItemAmounts& bought) {
  std::vector<std::pair<ItemType, int>> flights;
  for (const FlyingReward& reward : OrderRewards(bought, {}))
    flights.emplace_back(reward.Item.ItemType, reward.IconCount);
  return flights;
}

TEST(BoughtRewards, FlyInOrder) {
  EXPECT_THAT(
      Order({{Wood, 200}, {HardCurrency, 500}, {Token, 1}, {Axe, 2}, {Skin, 3}, {Plank, 8}, {Wood, 9}}),
      ElementsAre(std::pair(Skin, 1), std::pair(Axe, 1), std::pair(HardCurrency, 10), std::pair(Wood, 20),
                  std::pair(Plank, 8)));
}

TEST(BoughtRewards, HaveMorePicturesTheFewerKindsThereAre) {
  const ItemAmounts kinds{{Wood, 99}, {Plank, 99}, {Coraluma, 99}, {StyleToken, 99}};
  for (const auto& [count, icons] : {std::pair(1, 40), {2, 20}, {3, 14}, {4, 10}}) {
    for (const auto& [item, iconCount] : Order(ItemAmounts(kinds.begin(), kinds.begin() + count)))
      EXPECT_EQ(iconCount, icons) << count;
  }
}

}  // namespace
}  // namespace Varnholt::Client
