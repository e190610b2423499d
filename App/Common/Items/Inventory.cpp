#include "App/Common/Items/Inventory.h"
#include "Vocabulary/ItemType.h"

#include <algorithm>
#include <unordered_set>

namespace Varnholt::Common {
namespace {

bool Contains(const std::vector<int>& list, int value) {
  return std::find(list.begin(), list.end(), value) != list.end();
}

void RemoveFirst(std::vector<int>& list, int value) {
  if (const auto found = std::find(list.begin(), list.end(), value); found != list.end()) list.erase(found);
}

int Sum(int owned, int added) {
  return static_cast<int>(std::min(int64_t{owned} + added, int64_t{Inventory::MostOfAKind}));
}

}  // namespace

void Inventory::AddItem(const ItemAmount& item) {
  if (ItemClassOf(item.ItemType) == ItemClass::TieredStackable) {
    AddTieredStackableItem(item.ItemType, item.Amount, item.Data);
  } else {
    AddItem(item.ItemType, item.Amount);
  }
}

void Inventory::RemoveItem(const ItemAmount& item) {
  if (ItemClassOf(item.ItemType) == ItemClass::TieredStackable) {
    AddTieredStackableItem(item.ItemType, -item.Amount, item.Data);
  } else {
    RemoveItem(item.ItemType, item.Amount);
  }
}

bool Inventory::HasItemAmount(const ItemAmount& item) const {
  return ItemClassOf(item.ItemType) == ItemClass::TieredStackable
             ? HasTieredStackableItemAmount(item.ItemType, item.Amount, item.Data)
             : HasItemAmount(item.ItemType, item.Amount);
}

void Inventory::AddItem(ItemType type, int amount) {
  if (const auto handler = _handlers.find(type); handler != _handlers.end()) {
    handler->second->AddItem(*this, type, amount);
    OnItemChange.Publish(type, GetItemAmount(type));
    return;
  }
  switch (ItemClassOf(type)) {
    case ItemClass::Tiered: {
      Tiers tiers = _tieredItems.Find(type) ? *_tieredItems.Find(type) : Tiers{};
      if (!tiers.empty() && amount <= tiers.back()) break;
      tiers.push_back(amount);
      _tieredItems.Set(type, std::move(tiers));
      OnItemChange.Publish(type, amount);
      break;
    }
    case ItemClass::Data: AddDataItem(type, amount); break;
    default: SetItemAmount(type, Sum(GetItemAmount(type), amount));
  }
}

void Inventory::RemoveItem(ItemType type, int amount) {
  switch (ItemClassOf(type)) {
    case ItemClass::Tiered:
      if (Tiers* const tiers = _tieredItems.Edit(type)) RemoveFirst(*tiers, amount);
      OnItemChange.Publish(type, -1);
      break;
    case ItemClass::Data:
      if (std::vector<int>* const values = _dataItems.Edit(type)) {
        RemoveFirst(*values, amount);
        OnDataItemRemoved.Publish(type, amount);
      }
      break;
    default: SetItemAmount(type, GetItemAmount(type) - amount);
  }
}

bool Inventory::HasItemAmount(ItemType type, int amount) const {
  if (ItemClassOf(type) == ItemClass::Tiered) return GetLastObtainedItemTier(type) >= amount;
  const int* const count = _stackableItems.Find(type);
  return count && *count >= amount;
}

int Inventory::GetItemAmount(ItemType type) const {
  const int* const count = _stackableItems.Find(type);
  return count ? *count : 0;
}

void Inventory::SetItemAmount(ItemType type, int amount) {
  _stackableItems.Set(type, amount);
  OnItemChange.Publish(type, amount);
}

void Inventory::AddTieredStackableItem(ItemType type, int amount, int tier) {
  SetItemAmount(type, Sum(GetTieredStackableItemAmount(type, tier), amount), tier);
}

bool Inventory::HasTieredStackableItemAmount(ItemType type, int amount, int tier) const {
  const auto tiers = _tieredStackableItems.find(type);
  return tiers != _tieredStackableItems.end() && tiers->second.contains(tier) &&
         tiers->second.at(tier) >= amount;
}

int Inventory::GetTieredStackableItemAmount(ItemType type, int tier) const {
  const auto tiers = _tieredStackableItems.find(type);
  return tiers != _tieredStackableItems.end() && tiers->second.contains(tier) ? tiers->second.at(tier) : 0;
}

void Inventory::SetItemAmount(ItemType type, int amount, int tier) {
  _tieredStackableItems[type][tier] = amount;
  OnTieredStackableItemChange.Publish(type, amount, tier);
}

int Inventory::GetLastObtainedItemTier(ItemType type) const {
  const Tiers* const tiers = _tieredItems.Find(type);
  return tiers && !tiers->empty() ? tiers->back() : 0;
}

void Inventory::SetItemTiers(ItemType type, Tiers tiers) {
  _tieredItems.Set(type, std::move(tiers));
  OnItemChange.Publish(type, -1);
}

bool Inventory::HasDataItem(ItemType type, int value) const {
  const std::vector<int>* const values = _dataItems.Find(type);
  return values && Contains(*values, value);
}

void Inventory::AddDataItem(ItemType type, int value) {
  if (HasDataItem(type, value)) return;
  if (std::vector<int>* const values = _dataItems.Edit(type)) {
    values->push_back(value);
  } else {
    _dataItems.Set(type, {value});
  }
  OnDataItemAdded.Publish(type, value);
  OnItemChange.Publish(type, value);
}

void Inventory::SetDataItems(ItemType type, const std::vector<int>& values) {
  if (!_dataItems.Find(type)) _dataItems.Set(type, {});
  std::vector<int> added;
  std::vector<int>& owned = *_dataItems.Edit(type);
  const std::unordered_set<int> wanted(values.begin(), values.end());
  std::erase_if(owned, [&](int value) { return !wanted.contains(value); });
  std::unordered_set<int> known(owned.begin(), owned.end());
  for (const int value : values) {
    if (!known.insert(value).second) continue;
    owned.push_back(value);
    added.push_back(value);
  }
  for (const int value : added) OnDataItemAdded.Publish(type, value);
  OnItemChange.Publish(type, -1);
}

void Inventory::RegisterHandler(ItemType type, std::unique_ptr<IInventoryItemHandler> handler) {
  _handlers[type] = std::move(handler);
}

}  // namespace Varnholt::Common
