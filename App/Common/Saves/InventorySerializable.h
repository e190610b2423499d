#pragma once

#include <memory>
#include <vector>

#include "Configs/Gears/EquipType.h"
#include "Configs/Items/RarityType.h"
#include "Vocabulary/EnumTypes.h"

namespace Engine {
class Record;
}

namespace Varnholt::Common {

class EquipmentInventory;
class Inventory;

// Inventories as saves keep them: lists of entries with the short names `k` and `v`.

template <class T>
struct InventoryItemSerializable {
  static const Engine::Record& Description();
  ItemType k{};
  T v{};
};

struct TierCountSerializable {
  static const Engine::Record& Description();
  // The tier, and how many of it.
  int Item1 = 0;
  int Item2 = 0;
};

struct InventorySerializable {
  static const Engine::Record& Description();

  std::vector<InventoryItemSerializable<int>> StackableItems;
  std::vector<InventoryItemSerializable<std::vector<int>>> TieredItems;
  std::vector<InventoryItemSerializable<std::vector<int>>> DataItems;
  // One entry for each tier.
  std::vector<InventoryItemSerializable<TierCountSerializable>> TieredStackableItems;

  // 0 when there is none.
  int GetStackableItemBy(ItemType type) const;
  void SetStackableItem(ItemType type, int amount);
  bool HasToken(int token) const;
  void AddToken(int token);
};

struct EquippedGearSerializable {
  static const Engine::Record& Description();
  GearType Key{};
  RarityType Value = RarityType::Common;
};
struct EquipmentInventoryItemSerializable {
  static const Engine::Record& Description();
  EquipType k = EquipType::NeuralImplant;
  EquippedGearSerializable v;
};
struct EquipmentInventorySerializable {
  static const Engine::Record& Description();
  std::vector<EquipmentInventoryItemSerializable> Items;
};

InventorySerializable SerializeInventory(const Inventory& inventory);
std::shared_ptr<Inventory> DeserializeInventory(const InventorySerializable& record);
EquipmentInventorySerializable SerializeInventory(const EquipmentInventory& inventory);
std::shared_ptr<EquipmentInventory> DeserializeInventory(const EquipmentInventorySerializable& record);

}  // namespace Varnholt::Common
