#include "App/Common/Items/RewardItem.h"

#include <charconv>

#include "App/Common/Components/Hero.h"
#include "App/Common/Entities/TokenRegistry.h"
#include "App/Common/Items/Inventory.h"
#include "App/Common/Items/InventoryUtils.h"
#include "App/Common/Skins/SkinsUtils.h"
#include "Configs/Hero/HeroConfig.h"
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

bool HasItem(Engine::World& world, const ItemAmount& item) {
  if (item.ItemType == ItemType::Skin) return IsSkinOwned(world, item.Amount);
  const Inventory& hero = GetHeroInventory(world);
  return hero.HasItemAmount(item) || hero.HasDataItem(item.ItemType, item.Amount);
}

bool HasAlready(Engine::World& world, const ItemAmount& item) {
  return TraitsOf(item.ItemType).IsHadOnce && HasItem(world, item);
}

namespace {

bool HasLastLevel(Engine::World& world) {
  const HeroConfig& config = *world.At<C_HeroConfig>(world.SingleEntity<C_HeroTag>()).HeroConfig;
  const int level = GetHeroInventory(world).GetItemAmount(ItemType::HeroLevel);
  return level + 1 >= std::ssize(config.ExperienceLevels);
}

}  // namespace

bool IsOfUse(Engine::World& world, const ItemAmount& gift) {
  const ItemAmount item = ExchangeOwnedSkin(world, gift);
  return item.ItemType == ItemType::Experience ? !HasLastLevel(world) : !HasAlready(world, item);
}

ItemAmounts FindSeenGifts(Engine::World& world, ItemAmounts rewards) {
  rewards = ShownRewards(world, std::move(rewards));
  std::erase_if(rewards, [&](const auto& reward) { return HasAlready(world, ToRewardItem(reward)); });
  return rewards;
}

}  // namespace Varnholt::Common
