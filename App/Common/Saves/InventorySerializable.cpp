#include "App/Common/Saves/InventorySerializable.h"

#include <algorithm>

#include "App/Common/Items/EquipmentInventory.h"
#include "App/Common/Items/Inventory.h"
#include "Configs/Gears/GearType.h"
#include "Configs/Lookup.h"
#include "Engine/Records/Record.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Common {

// Older games gave gear without a rarity.
constexpr int CommonTier = static_cast<int>(RarityType::Common);

using CountEntry = InventoryItemSerializable<int>;
using ListEntry = InventoryItemSerializable<std::vector<int>>;
using TierCountEntry = InventoryItemSerializable<TierCountSerializable>;

template <>
DESCRIBE(CountEntry, k, v);
template <>
DESCRIBE(ListEntry, k, v);
template <>
DESCRIBE(TierCountEntry, k, v);
DESCRIBE(TierCountSerializable, Item1, Item2);
DESCRIBE(InventorySerializable, StackableItems, TieredItems, DataItems, TieredStackableItems);
DESCRIBE(EquippedGearSerializable, Key, Value);
DESCRIBE(EquipmentInventoryItemSerializable, k, v);
DESCRIBE(EquipmentInventorySerializable, Items);

int InventorySerializable::GetStackableItemBy(ItemType type) const {
  const CountEntry* const entry = FindFirst(StackableItems, &CountEntry::k, type);
  return entry ? entry->v : 0;
}

void InventorySerializable::SetStackableItem(ItemType type, int amount) {
  const auto entry = std::ranges::find(StackableItems, type, &CountEntry::k);
  if (entry != StackableItems.end()) {
    entry->v = amount;
  } else {
    StackableItems.push_back({type, amount});
  }
}

bool InventorySerializable::HasToken(int token) const {
  const ListEntry* const tokens = FindFirst(DataItems, &ListEntry::k, ItemType::Token);
  return tokens && std::find(tokens->v.begin(), tokens->v.end(), token) != tokens->v.end();
}

void InventorySerializable::AddToken(int token) {
  if (HasToken(token)) return;
  const auto tokens = std::find_if(DataItems.begin(), DataItems.end(),
                                   [](const ListEntry& entry) { return entry.k == ItemType::Token; });
  if (tokens != DataItems.end()) {
    tokens->v.push_back(token);
  } else {
    DataItems.push_back({ItemType::Token, {token}});
  }
}

InventorySerializable SerializeInventory(const Inventory& inventory) {
  InventorySerializable record;
  for (const auto& [type, count] : inventory.StackableItems().Items())
    record.StackableItems.push_back({type, count});
  for (const auto& [type, tiers] : inventory.TieredItems().Items())
    record.TieredItems.push_back({type, tiers});
  for (const auto& [type, values] : inventory.DataItems().Items()) record.DataItems.push_back({type, values});
  for (const auto& [type, counts] : inventory.TieredStackableItems()) {
    for (const auto& [tier, count] : counts) record.TieredStackableItems.push_back({type, {tier, count}});
  }
  return record;
}

std::shared_ptr<Inventory> DeserializeInventory(const InventorySerializable& record) {
  const std::shared_ptr<Inventory> inventory = std::make_shared<Inventory>();
  for (const CountEntry& entry : record.StackableItems) inventory->SetItemAmount(entry.k, entry.v);
  for (const ListEntry& entry : record.TieredItems) inventory->SetItemTiers(entry.k, entry.v);
  for (const ListEntry& entry : record.DataItems) inventory->SetDataItems(entry.k, entry.v);
  for (const TierCountEntry& entry : record.TieredStackableItems)
    inventory->AddTieredStackableItem(entry.k, entry.v.Item2, std::max(entry.v.Item1, CommonTier));
  return inventory;
}

EquipmentInventorySerializable SerializeInventory(const EquipmentInventory& inventory) {
  EquipmentInventorySerializable record;
  for (const auto& [slot, gear] : inventory.Items()) record.Items.push_back({slot, {gear.Type, gear.Rarity}});
  return record;
}

std::shared_ptr<EquipmentInventory> DeserializeInventory(const EquipmentInventorySerializable& record) {
  const std::shared_ptr<EquipmentInventory> inventory = std::make_shared<EquipmentInventory>();
  for (const EquipmentInventoryItemSerializable& item : record.Items)
    inventory->PutOn(item.k, {item.v.Key, std::max(item.v.Value, RarityType::Common)});
  return inventory;
}

}  // namespace Varnholt::Common
