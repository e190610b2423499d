#pragma once

#include <functional>
#include <string>
#include <vector>

#include "App/Common/Items/EquipmentInventory.h"
#include "Engine/Core/Subscription.h"

namespace Engine {
class World;
}
namespace Varnholt::Common {
class Inventory;
}

namespace Varnholt::Client {

// One piece of the hero's gear, as windows list it.
struct GearSlotData {
  Common::EquippedGear Gear;
  Common::EquipType EquipType = Common::EquipType::NeuralImplant;
  std::string Name;
  // The hero has two more pieces of the same gear, and there is a better rarity.
  bool CanBeMerged = false;
};

// All gear of the hero, also what he wears. The rarest comes first, then it goes by slots and names.
std::vector<GearSlotData> CollectGears(const Common::Inventory& inventory);
// Leaves out the one piece in each slot that the hero wears.
std::vector<GearSlotData> WithoutEquipment(std::vector<GearSlotData> gears,
                                           const Common::EquipmentInventory& equipment);

Common::EquipmentInventory& GetHeroEquipment(Engine::World& world);
// Calls back whenever the hero gets, loses, puts on or takes off a piece.
void FollowGears(Engine::World& world, Engine::Subscriptions& subscriptions,
                 const std::function<void()>& changed);

}  // namespace Varnholt::Client
