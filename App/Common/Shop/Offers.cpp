#include "App/Common/Shop/Offers.h"

#include <cstdlib>

#include "App/Common/Components/Shops.h"
#include "App/Common/Entities/TokenRegistry.h"
#include "App/Common/Items/Inventory.h"
#include "App/Common/Items/InventoryUtils.h"
#include "App/Common/Items/RewardItem.h"
#include "App/Common/Skins/SkinsUtils.h"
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

bool Owns(Engine::World& world, const ItemAmountSerializable& item) {
  const Inventory& hero = GetHeroInventory(world);
  switch (ItemClassOf(item.ItemType)) {
    case ItemClass::Data:
      if (item.ItemType == ItemType::Token)
        return hero.HasDataItem(ItemType::Token, TokenRegistry::GetIntToken(item.Data));
      return IsSkinOwned(world, item.Amount);
    case ItemClass::TieredStackable:
      return hero.HasTieredStackableItemAmount(item.ItemType, item.Amount, std::atoi(item.Data.c_str()));
    default: return hero.HasItemAmount(item.ToItemAmount());
  }
}

// Whether the hero would pay for something that he has. Tokens count only where there is nothing else,
// because he never sees them.
bool SellsWhatHeHas(Engine::World& world, const OfferConfig& offer) {
  const auto isToken = [](const ItemAmountSerializable& reward) {
    return reward.ItemType == ItemType::Token;
  };
  const bool areAllTokens = std::ranges::all_of(offer.Rewards, isToken);
  return std::ranges::any_of(offer.Rewards, [&](const ItemAmountSerializable& reward) {
    return (areAllTokens || !isToken(reward)) && !IsOfUse(world, ToRewardItem(reward));
  });
}

}  // namespace

bool IsOfferSwitchedOff(Engine::World& world, const OfferConfig& offer) {
  return SellsWhatHeHas(world, offer) ||
         std::any_of(offer.ConditionsOffData.begin(), offer.ConditionsOffData.end(),
                     [&](const ConditionOffData& condition) { return Owns(world, condition.ItemCondition); });
}

}  // namespace Varnholt::Common
