#pragma once

#include <optional>
#include <vector>

#include "Configs/Items/ItemAmountSerializable.h"
#include "Engine/Ecs/Entity.h"
#include "Vocabulary/ItemAmount.h"

namespace Engine {
class World;
}

// What must be true before something appears or opens. The item's type tells the kind of requirement:
//
//   HexUnlocked                         the hex with that packed id is open
//   LockableObjectUnlocked, Teleport    so is the object with that number
//   Token, HeroLevel                    the hero has it
//   a resource                          so many are in the inventory that pays
namespace Varnholt::Common {

class Inventory;

// Shown and unlocked, which for a hex means that the hero may walk there.
bool IsOpen(Engine::World& world, Engine::Entity lockable);

// An entry that names no hex where it should is logged and left out.
std::vector<ItemAmount> GetRequirementsFromConfig(const ItemAmounts& config);
ItemAmount HexRequirement(int hexId);

// `payer` may be null where nothing has to be paid.
bool IsRequirementFulfilled(Engine::World& world, const ItemAmount& requirement, const Inventory* payer);

// The lists are those of design data or the buffers of an entity.
inline const ItemAmount& RequirementOf(const ItemAmount& requirement) {
  return requirement;
}
template <class Element>
const ItemAmount& RequirementOf(const Element& element) {
  return element.Requirement;
}

// The first requirement that is not fulfilled yet, if any.
template <class Element>
std::optional<ItemAmount> GetFirstUncompletedRequirement(Engine::World& world,
                                                         const std::vector<Element>& requirements,
                                                         const Inventory* payer = nullptr) {
  for (const Element& element : requirements) {
    if (!IsRequirementFulfilled(world, RequirementOf(element), payer)) return RequirementOf(element);
  }
  return std::nullopt;
}

template <class Element>
bool AreRequirementsFulfilled(Engine::World& world, const std::vector<Element>& requirements,
                              const Inventory* payer = nullptr) {
  return !GetFirstUncompletedRequirement(world, requirements, payer);
}

template <class Element>
std::vector<ItemAmount> GetUncompletedRequirementsByType(Engine::World& world,
                                                         const std::vector<Element>& requirements,
                                                         ItemType type, const Inventory* payer = nullptr) {
  std::vector<ItemAmount> uncompleted;
  for (const Element& element : requirements) {
    const ItemAmount& requirement = RequirementOf(element);
    if (requirement.ItemType == type && !IsRequirementFulfilled(world, requirement, payer)) {
      uncompleted.push_back(requirement);
    }
  }
  return uncompleted;
}

}  // namespace Varnholt::Common
