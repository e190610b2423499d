#include "App/Common/Items/RewardItem.h"

#include <charconv>

#include "App/Common/Entities/TokenRegistry.h"
#include "Configs/Items/ItemAmountSerializable.h"
#include "Vocabulary/ItemType.h"
#include "Vocabulary/StaticCaches.h"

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

bool HasCount(ItemType type) {
  return !StaticCaches::IsItem(StaticCaches::NotCountable, type);
}

}  // namespace Varnholt::Common
