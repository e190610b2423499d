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
// only where there is nothing else.
bool SellsWhatHeHas(Engine::World& world, const OfferConfig& offer) {
  const auto isExtra = [](const ItemAmountSerializable& reward) {
    return reward.ItemType == ItemType::Token || reward.ItemType == ItemType::Experience;
  };
  const bool areAllExtras = std::ranges::all_of(offer.Rewards, isExtra);
  return std::ranges::any_of(offer.Rewards, [&](const ItemAmountSerializable& reward) {
    return (areAllExtras || !isExtra(reward)) && !IsOfUse(world, ToRewardItem(reward));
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
