/*
 * Turns requirements from design data into plain item amounts and checks them against the world.
 * The item type decides who is asked: the map for hexes and objects, the hero for level and
 * tokens, the payer for resources. For hexes, objects and tokens the amount carries an id, not a
 * quantity. A check that can't find whom to ask, or doesn't know the type, logs an error and
 * counts as not fulfilled.
 */
#include "App/Common/Requirements/RequirementsHelper.h"

#include "App/Common/Components/Lockables.h"
#include "App/Common/Components/Map.h"
#include "App/Common/Components/MapObjects.h"
#include "App/Common/Entities/TokenRegistry.h"
#include "App/Common/Items/Inventory.h"
#include "App/Common/Items/InventoryUtils.h"
#include "Configs/LockableObjects/LockableObjectConfig.h"
#include "Configs/Teleports/TeleportConfig.h"
#include "Engine/Ecs/World.h"
#include "Vocabulary/EngineLoggerUtils.h"
#include "Vocabulary/ItemType.h"
#include "Vocabulary/StaticCaches.h"

namespace Varnholt::Common {
namespace {

bool IsHexOpen(Engine::World& world, int hexId) {
  // Before a map has its hex cache, no hex counts as open.
  const C_HexesCache* const hexes = world.TrySingle<C_HexesCache>();
  return hexes && IsOpen(world, hexes->Find(hexId));
}

// Requirements name an object by its number; objects with other names are never required.
template <class Config>
bool IsObjectOpen(Engine::World& world, int number) {
  // Ids are texts, so the number is compared as text: 7 matches "7" but not "07". The first object
  // with that id decides.
  const std::string id = std::to_string(number);
  for (auto [entity, config] : world.Query<const Config>()) {
    if (config.Config->FullIdTag.Id == id) return IsOpen(world, entity);
  }
  return false;
}

// Callers must check for null, which they treat as a requirement that is not fulfilled.
const Inventory* AskHero(Engine::World& world) {
  const Inventory* const inventory = FindHeroInventory(world);
  if (!inventory) EngineLoggerUtils::Error("RequirementsHelper", "There is no hero to ask for a requirement");
  return inventory;
}

}  // namespace

bool IsOpen(Engine::World& world, Engine::Entity lockable) {
  // Both tags are needed: an object that is unlocked but not shown yet is still closed.
  return world.Has<C_LockableShowState_Shown>(lockable) && world.Has<C_LockableLockState_Unlocked>(lockable);
}

ItemAmount HexRequirement(int hexId) {
  // The packed hex id travels in the amount, where IsRequirementFulfilled reads it back.
  return {ItemType::HexUnlocked, hexId};
}

// Keeps the order of the config, which decides what GetFirstUncompletedRequirement reports first.
// The result can be shorter than the config, so indexes into one don't fit the other.
std::vector<ItemAmount> GetRequirementsFromConfig(const ItemAmounts& config) {
  std::vector<ItemAmount> requirements;
  for (const ItemAmountSerializable& entry : config) {
    if (entry.ItemType == ItemType::HexUnlocked) {
      const std::optional<HexCoords> hex = HexCoords::From(entry.Data);
      if (hex) requirements.push_back(HexRequirement(hex->ToId()));
    } else if (entry.ItemType == ItemType::Token) {
      // The token's name becomes its registered number, the form in which the hero's inventory is
      // asked for it.
      requirements.push_back({ItemType::Token, TokenRegistry::GetIntToken(entry.Data)});
    } else {
      requirements.push_back(entry.ToItemAmount());
    }
  }
  return requirements;
}

bool IsRequirementFulfilled(Engine::World& world, const ItemAmount& requirement, const Inventory* payer) {
  switch (requirement.ItemType) {
    case ItemType::HexUnlocked: return IsHexOpen(world, requirement.Amount);
    case ItemType::LockableObjectUnlocked:
      return IsObjectOpen<C_LockableObjectConfig>(world, requirement.Amount);
    case ItemType::Teleport: return IsObjectOpen<C_TeleportConfig>(world, requirement.Amount);
    case ItemType::HeroLevel: {
      // Level and tokens belong to the hero, so the payer is ignored here, even if it is another
      // inventory.
      const Inventory* const hero = AskHero(world);
      return hero && hero->HasItemAmount(requirement);
    }
    case ItemType::Token: {
      const Inventory* const hero = AskHero(world);
      return hero && hero->HasDataItem(ItemType::Token, requirement.Amount);
    }
    default: break;
  }
  // What is left must be a resource. The type is checked before the payer, so an unknown type is
  // reported as such even when there is no payer.
  if (!StaticCaches::IsItem(StaticCaches::ResourceItems, requirement.ItemType)) {
    EngineLoggerUtils::Error("RequirementsHelper", "Unknown requirement type - {}",
                             Engine::EnumName(requirement.ItemType));
    return false;
  }
  if (!payer) {
    EngineLoggerUtils::Error("RequirementsHelper", "Nobody is there to pay {}", requirement.ToString());
    return false;
  }
  return payer->HasItemAmount(requirement);
}

}  // namespace Varnholt::Common
