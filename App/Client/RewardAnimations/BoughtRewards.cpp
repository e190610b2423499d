/*
 * Decides which bought items fly to the HUD, in what order and with how many icons each.
 * OrderRewards filters the list and counts the kinds of resources, sorts it by TurnOf, and then
 * sets the icon counts, which depend on that number of kinds.
 */
#include "App/Client/RewardAnimations/BoughtRewards.h"

#include <algorithm>

#include "App/Common/Items/RewardItem.h"
#include "Settings/UISettings.h"
#include "Vocabulary/ItemType.h"
#include "Vocabulary/StaticCaches.h"

namespace Varnholt::Client {

using namespace Common;

namespace {

// The order of the names is the order of flight, since OrderRewards sorts by these values.
enum class Turn { Outfit, Tool, Money, Resource, Never };

Turn TurnOf(ItemType item) {
  if (item == ItemType::Token) return Turn::Never;
  if (item == ItemType::Skin) return Turn::Outfit;
  if (StaticCaches::IsItem(StaticCaches::ToolItems, item)) return Turn::Tool;
  return StaticCaches::IsItem(StaticCaches::CurrencyItems, item) ? Turn::Money : Turn::Resource;
}

// How many icons fly for each kind of resource, if there are so many kinds.
int CountResourceIcons(int kinds, const OfferRewardAnimationSettings& settings) {
  if (kinds >= settings.MaxResourceForDefaultIconCount) return settings.DefaultIconCount;
  // Division rounded up: a setting of 10 shared by 3 kinds gives (10 + 2) / 3 = 4 icons each. The
  // caller must pass at least one kind.
  return (settings.DenominatorForCustomIconCount + kinds - 1) / kinds;
}

}  // namespace

int CountIcons(const ItemAmount& reward, int most) {
  // The inner max keeps the upper bound from falling below 1, which std::clamp requires. Amount 3
  // with most 5 gives 3 icons, and amount 0 still gives one.
  return HasCount(reward.ItemType) ? std::clamp(reward.Amount, 1, std::max(most, 1)) : 1;
}

std::vector<FlyingReward> OrderRewards(const ItemAmounts& bought, const StandardAnimationSettings& settings) {
  std::vector<FlyingReward> rewards;
  int kinds = 0;
  for (const ItemAmountSerializable& item : bought) {
    const bool isResource = TurnOf(item.ItemType) == Turn::Resource;
    const auto isSame = [&](const FlyingReward& reward) { return reward.Item.ItemType == item.ItemType; };
    // For a repeated resource the first entry stays, and later amounts are not added to it.
    // Repeated tools, outfits and money are kept.
    if (TurnOf(item.ItemType) == Turn::Never || (isResource && std::ranges::any_of(rewards, isSame)))
      continue;
    rewards.push_back({ToRewardItem(item)});
    kinds += isResource;
  }
  // Stable, so items of the same group keep the order in which they were bought.
  std::ranges::stable_sort(rewards, {},
                           [](const FlyingReward& reward) { return TurnOf(reward.Item.ItemType); });
  // A second pass, because the number of kinds is known only when the whole list has been read.
  for (FlyingReward& reward : rewards) {
    const bool isResource = TurnOf(reward.Item.ItemType) == Turn::Resource;
    reward.IconCount =
        CountIcons(reward.Item, isResource ? CountResourceIcons(kinds, settings.OfferRewardAnimationSettings)
                                           : settings.OfferRewardAnimationSettings.HardCurrencyIconCount);
  }
  return rewards;
}

}  // namespace Varnholt::Client
