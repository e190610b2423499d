#pragma once

#include <vector>

#include "Configs/Items/ItemAmountSerializable.h"
#include "Vocabulary/ItemAmount.h"

namespace Varnholt::Common {
struct StandardAnimationSettings;
}

namespace Varnholt::Client {

struct FlyingReward {
  Common::ItemAmount Item;
  int IconCount = 1;

  bool operator==(const FlyingReward&) const = default;
};

// What flies of all that came at once, in this order: outfits, tools, money, resources. What the player
// cannot see, such as a token, does not fly, and each resource flies once. The fewer kinds of resources there
// are, the more pictures each of them has.
std::vector<FlyingReward> OrderRewards(const Common::ItemAmounts& bought,
                                       const Common::StandardAnimationSettings& settings);

// How many pictures fly for the reward: at most `most`, and never more than there are things.
int CountIcons(const Common::ItemAmount& reward, int most);

}  // namespace Varnholt::Client
