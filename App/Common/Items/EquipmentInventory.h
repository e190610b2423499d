#pragma once

#include <map>

#include "Configs/Gears/EquipType.h"
#include "Configs/Items/RarityType.h"
#include "Engine/Core/Signal.h"
#include "Vocabulary/EnumTypes.h"

namespace Varnholt::Common {

struct EquippedGear {
  GearType Type{};
  RarityType Rarity = RarityType::Common;
  friend bool operator==(const EquippedGear&, const EquippedGear&) = default;
};

// What the hero wears, one piece in each slot. It stays counted in his inventory.
class EquipmentInventory {
 public:
  // Replaces what was in the slot, without an event for that.
  void PutOn(EquipType slot, EquippedGear gear) {
    _items[slot] = gear;
    OnEquipmentItemsChange.Publish(slot, gear);
  }
  void TakeOff(EquipType slot) {
    const auto found = _items.find(slot);
    if (found == _items.end()) return;
    const EquippedGear gear = found->second;
    _items.erase(found);
    OnEquipmentItemsChange.Publish(slot, gear);
  }

  // Null for an empty slot.
  const EquippedGear* In(EquipType slot) const {
    const auto found = _items.find(slot);
    return found != _items.end() ? &found->second : nullptr;
  }
  bool IsEquipped(EquippedGear gear) const {
    return std::any_of(_items.begin(), _items.end(), [&](const auto& item) { return item.second == gear; });
  }
  const std::map<EquipType, EquippedGear>& Items() const { return _items; }

  // The slot, and the gear that was put on or taken off: the slot tells which.
  Engine::Signal<EquipType, EquippedGear> OnEquipmentItemsChange{"OnEquipmentItemsChange"};

 private:
  std::map<EquipType, EquippedGear> _items;
};

}  // namespace Varnholt::Common
