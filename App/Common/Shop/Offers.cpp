/*
 * Finds offers by their internal id and decides when one is pointless for the hero: either a
 * reward would be of no use to him, or he has an item that a condition names. Nothing is
 * remembered between calls, so the answer follows what he has at the moment.
 */
#include "App/Common/Shop/Offers.h"

#include "App/Common/Components/Shops.h"
#include "App/Common/Items/RewardItem.h"
#include "Configs/Shop/OfferConfig.h"
#include "Engine/Ecs/World.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Common {

Engine::Entity FindOffer(Engine::World& world, std::string_view internalId) {
  for (auto [offer, config] : world.Query<const C_OfferConfig>().With<C_OfferTag>()) {
    if (config.Config->InternalId == internalId) return offer;
  }
  return {};
}

namespace {

// Whether the hero would pay for something that he has. Tokens, which he never sees, and experience count
// only where nothing is of use.
bool SellsWhatHeHas(Engine::World& world, const OfferConfig& offer) {
  const auto isOfUse = [&](const ItemAmountSerializable& reward) {
    return IsOfUse(world, ToRewardItem(reward));
  };
  const bool isAnyOfUse = std::ranges::any_of(offer.Rewards, isOfUse);
  // An offer without rewards sells nothing that he has, so only its conditions can switch it off.
  return std::ranges::any_of(offer.Rewards, [&](const ItemAmountSerializable& reward) {
    const bool isExtra = reward.ItemType == ItemType::Token || reward.ItemType == ItemType::Experience;
    // A useless token beside a useful reward is passed over; a useless token alone switches the
    // offer off.
    return !isOfUse(reward) && !(isExtra && isAnyOfUse);
  });
}

}  // namespace

bool IsOfferSwitchedOff(Engine::World& world, const OfferConfig& offer) {
  return SellsWhatHeHas(world, offer) ||
         std::any_of(offer.ConditionsOffData.begin(), offer.ConditionsOffData.end(),
                     [&](const ConditionOffData& condition) {
                       return HasItem(world, ToRewardItem(condition.ItemCondition));
                     });
}

}  // namespace Varnholt::Common
