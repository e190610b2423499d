#pragma once

#include <map>
#include <memory>
#include <vector>

#include "Engine/Core/ObservableMap.h"
#include "Vocabulary/ItemAmount.h"

namespace Varnholt::Common {

class Inventory;

// Takes over what the inventory does with one type of item.
class IInventoryItemHandler {
 public:
  virtual ~IInventoryItemHandler() = default;
  virtual void AddItem(Inventory& inventory, ItemType type, int amount) = 0;
};

// What a hero, a platform, a workshop or the god entity holds.
//
// The server's copy rules. It changes through transactions, the client's by the values that the server sends.
// Removing never checks and never stops at zero: ask HasItemAmount first. Subscribers see the change already
// made.
class Inventory {
 public:
  using Tiers = std::vector<int>;

  // More of one item is not kept: a save takes larger numbers for damage.
  static constexpr int MostOfAKind = 1'000'000'000;

  // A tool that is no better than the last one changes nothing.
  void AddItem(const ItemAmount& item);
  void RemoveItem(const ItemAmount& item);
  bool HasItemAmount(const ItemAmount& item) const;

  void AddItem(ItemType type, int amount);
  void RemoveItem(ItemType type, int amount);
  // For tools, whether this tier or a higher one came last. Never true for tokens and skins: ask HasDataItem.
  bool HasItemAmount(ItemType type, int amount) const;
  // The count of a stackable item; 0 for all others.
  int GetItemAmount(ItemType type) const;
  void SetItemAmount(ItemType type, int amount);

  void AddTieredStackableItem(ItemType type, int amount, int tier);
  bool HasTieredStackableItemAmount(ItemType type, int amount, int tier) const;
  int GetTieredStackableItemAmount(ItemType type, int tier) const;
  void SetItemAmount(ItemType type, int amount, int tier);

  // The tier obtained last, which is the one in use; 0 without any.
  int GetLastObtainedItemTier(ItemType type) const;
  const Tiers* GetTiersForItem(ItemType type) const { return _tieredItems.Find(type); }
  void SetItemTiers(ItemType type, Tiers tiers);

  bool HasDataItem(ItemType type, int value) const;
  // Nobody has a token or a skin twice, whoever gives it again.
  void AddDataItem(ItemType type, int value);
  const std::vector<int>* GetDataItems(ItemType type) const { return _dataItems.Find(type); }
  void SetDataItems(ItemType type, const std::vector<int>& values);
  void RemoveDataItems(ItemType type) { _dataItems.Remove(type); }

  void RegisterHandler(ItemType type, std::unique_ptr<IInventoryItemHandler> handler);

  // The god entity gives without end: a transaction never refuses it for lack of items.
  void SetGodInventory() { _isGod = true; }
  bool IsGodInventory() const { return _isGod; }

  const Engine::ObservableMap<ItemType, int>& StackableItems() const { return _stackableItems; }
  Engine::ObservableMap<ItemType, int>& StackableItems() { return _stackableItems; }
  const Engine::ObservableMap<ItemType, Tiers>& TieredItems() const { return _tieredItems; }
  Engine::ObservableMap<ItemType, Tiers>& TieredItems() { return _tieredItems; }
  const Engine::ObservableMap<ItemType, std::vector<int>>& DataItems() const { return _dataItems; }
  const std::map<ItemType, std::map<int, int>>& TieredStackableItems() const { return _tieredStackableItems; }

  // The number is the new count, the added tier or value, or -1 where there is none to tell.
  Engine::Signal<ItemType, int> OnItemChange{"OnItemChange"};
  Engine::Signal<ItemType, int> OnDataItemAdded{"OnDataItemAdded"};
  Engine::Signal<ItemType, int> OnDataItemRemoved{"OnDataItemRemoved"};
  // Tells the type, the new count and the tier.
  Engine::Signal<ItemType, int, int> OnTieredStackableItemChange{"OnTieredStackableItemChange"};

 private:
  Engine::ObservableMap<ItemType, int> _stackableItems;
  Engine::ObservableMap<ItemType, Tiers> _tieredItems;
  Engine::ObservableMap<ItemType, std::vector<int>> _dataItems;
  std::map<ItemType, std::map<int, int>> _tieredStackableItems;
  std::map<ItemType, std::unique_ptr<IInventoryItemHandler>> _handlers;
  bool _isGod = false;
};

}  // namespace Varnholt::Common
