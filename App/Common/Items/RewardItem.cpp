#include "App/Common/Items/RewardItem.h"

#include <charconv>

#include "App/Common/Entities/TokenRegistry.h"
#include "App/Common/Items/Inventory.h"
#include "App/Common/Items/InventoryUtils.h"
#include "App/Common/Skins/SkinsUtils.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Common {

ItemAmount ToRewardItem(const ItemAmountSerializable& reward) {
  ItemAmount item = reward.ToItemAmount();
  if (item.ItemType == ItemType::Token || item.ItemType == ItemType::BonusFeature) {
    item.Amount = TokenRegistry::GetIntToken(reward.Data);
  } else if (ItemClassOf(item.ItemType) == ItemClass::TieredStackable) {
    item.Data = 0;
    std::from_chars(reward.Data.data(), reward.Data.data() + reward.Data.size(), item.Data);
  }
  return item;
}

std::vector<ItemAmount> ToRewardItems(const std::vector<ItemAmountSerializable>& rewards) {
  std::vector<ItemAmount> items;
  for (const ItemAmountSerializable& reward : rewards) items.push_back(ToRewardItem(reward));
  return items;
}

ItemAmounts ShownRewards(ItemAmounts rewards) {
  std::erase_if(rewards, [](const auto& reward) { return reward.ItemType == ItemType::Token; });
  return rewards;
}

ItemAmounts ShownRewards(Engine::World& world, ItemAmounts rewards) {
  rewards = ShownRewards(std::move(rewards));
  for (ItemAmountSerializable& reward : rewards) {
    const ItemAmount gift = ExchangeOwnedSkin(world, reward.ToItemAmount());
    reward.ItemType = gift.ItemType;
    reward.Amount = gift.Amount;
  }
  return rewards;
}

bool IsOfUse(Engine::World& world, const ItemAmount& gift) {
  const ItemAmount item = ExchangeOwnedSkin(world, gift);
  const Inventory& hero = GetHeroInventory(world);
  switch (ItemClassOf(item.ItemType)) {
    case ItemClass::Tiered: return hero.GetLastObtainedItemTier(item.ItemType) < item.Amount;
    case ItemClass::Data:
      return item.ItemType == ItemType::Skin ? !IsSkinOwned(world, item.Amount)
                                             : !hero.HasDataItem(item.ItemType, item.Amount);
    default: return true;
  }
}

ItemAmounts FindSeenGifts(Engine::World& world, ItemAmounts rewards) {
  rewards = ShownRewards(world, std::move(rewards));
  std::erase_if(rewards, [&](const auto& reward) { return !IsOfUse(world, ToRewardItem(reward)); });
  return rewards;
}

}  // namespace Varnholt::Common
