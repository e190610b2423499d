#include "App/Server/Lockables/UnlockUtils.h"

#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Lockables.h"
#include "App/Common/Components/Map.h"
#include "App/Common/Components/MapObjects.h"
#include "App/Common/Entities/FindEntity.h"
#include "App/Common/Entities/TokenRegistry.h"
#include "App/Common/Items/InventoryUtils.h"
#include "App/Common/Requirements/RequirementsHelper.h"
#include "App/Common/Services/DiContext.h"
#include "App/Server/Lockables/ILockableManager.h"
#include "App/Server/Lockables/LockableRules.h"
#include "App/Server/Transactions/ServerTransactionManager.h"
#include "Configs/Hero/HeroConfig.h"
#include "Configs/Hexes/HexConfig.h"
#include "Configs/LockableObjects/LockableObjectConfig.h"
#include "Configs/Maps/MapConfig.h"
#include "Configs/Teleports/TeleportConfig.h"
#include "Vocabulary/ItemType.h"
#include "Vocabulary/StaticCaches.h"

namespace Varnholt::Server {

using namespace Common;

namespace {

const LockableConfig* FindLockableConfig(Engine::World& world, Engine::Entity lockable) {
  if (const auto* const hex = world.Get<C_HexConfig>(lockable)) return hex->HexConfig;
  if (const auto* const object = world.Get<C_LockableObjectConfig>(lockable)) return object->Config;
  if (const auto* const teleport = world.Get<C_TeleportConfig>(lockable)) return teleport->Config;
  return nullptr;
}

std::vector<HexCoords> HexesBefore(const LockableConfig& config) {
  std::vector<HexCoords> hexes;
  if (config.UnlockerPlatformParentHex) hexes.push_back(*config.UnlockerPlatformParentHex);
  for (const ItemAmounts* const list : config.AllRequirements()) {
    for (const ItemAmountSerializable& requirement : *list) {
      if (requirement.ItemType != ItemType::HexUnlocked) continue;
      if (const std::optional<HexCoords> hex = HexCoords::From(requirement.Data)) hexes.push_back(*hex);
    }
  }
  return hexes;
}

// Adds the closed hexes in an order in which they can open, this one last.
void CollectClosedHexes(Engine::World& world, HexCoords coords, std::vector<Engine::Entity>& visited,
                        std::vector<Engine::Entity>& order) {
  const Engine::Entity hex = world.Single<C_HexesCache>().Find(coords.ToId());
  if (!world.IsAlive(hex) || IsOpen(world, hex)) return;
  if (std::find(visited.begin(), visited.end(), hex) != visited.end()) return;
  visited.push_back(hex);
  for (const HexCoords before : HexesBefore(*world.At<C_HexConfig>(hex).HexConfig)) {
    CollectClosedHexes(world, before, visited, order);
  }
  order.push_back(hex);
}

// The experience that the hero lacks for this level. A level beyond the last counts as the last.
int ExperienceTo(Engine::World& world, int level) {
  const std::vector<int>& levels =
      world.At<C_HeroConfig>(world.SingleEntity<C_HeroTag>()).HeroConfig->ExperienceLevels;
  const int last = std::min(level, static_cast<int>(levels.size()) - 1);
  int experience = 0;
  for (int i = std::max(GetHeroInventory(world).GetItemAmount(ItemType::HeroLevel), 0); i <= last; ++i) {
    experience += levels[i];
  }
  return experience;
}

void PayToUnlocker(Engine::World& world, Engine::Entity lockable, const ItemAmount& price) {
  const C_UnlockerLink* const link = world.Get<C_UnlockerLink>(lockable);
  const C_EntityId* const unlocker = link ? world.Get<C_EntityId>(link->UnlockerEntity) : nullptr;
  if (!unlocker) {
    EngineLoggerUtils::Error("UnlockUtils", "{} has no platform to pay on", world.NameOf(lockable));
    return;
  }
  ServicesOf(world).Get<ServerTransactionManager>()->AddTransaction(
      {price, EntityRegistry::HeroEntityId, unlocker->EntityId});
}

void Fulfil(Engine::World& world, Engine::Entity lockable, const ItemAmountSerializable& requirement) {
  const auto give = [&world](ItemType type, int amount) {
    ServicesOf(world).Get<ServerTransactionManager>()->AddTransaction(Transaction::Gain({type, amount}));
  };
  if (StaticCaches::IsItem(StaticCaches::ResourceItems, requirement.ItemType)) {
    give(requirement.ItemType, requirement.Amount);
    PayToUnlocker(world, lockable, requirement.ToItemAmount());
  } else if (requirement.ItemType == ItemType::HeroLevel) {
    give(ItemType::Experience, ExperienceTo(world, requirement.Amount));
  } else if (requirement.ItemType == ItemType::Token) {
    give(ItemType::Token, TokenRegistry::GetIntToken(requirement.Data));
  }
}

}  // namespace

void UnlockHex(Engine::World& world, HexCoords coords) {
  std::vector<Engine::Entity> visited, hexes;
  CollectClosedHexes(world, coords, visited, hexes);
  for (const Engine::Entity hex : hexes) UnlockLockable(world, hex);
}

void UnlockByFullIdTag(Engine::World& world, const FullIdTag& fullIdTag) {
  const Engine::Entity lockable = FindObjectByFullIdTag(world, fullIdTag);
  const LockableConfig* const config = FindLockableConfig(world, lockable);
  if (!config) {
    EngineLoggerUtils::Error("UnlockUtils", "Lockable [{}] not on current map [{}]", fullIdTag.ToString(),
                             world.Single<C_CurrentMapConfig>().MapConfig->Id);
    return;
  }
  UnlockHex(world, config->Coords);
  UnlockLockable(world, lockable);
}

void UnlockLockable(Engine::World& world, Engine::Entity lockable) {
  const LockableConfig* const config = FindLockableConfig(world, lockable);
  if (!config) return;
  if (!world.Has<C_LockableShowState_Shown>(lockable)) {
    ServicesOf(world).Get<ILockableManager>()->Show(lockable);
  }
  // The object's platform waits as long as the hero still has something else to do at the object.
  if (world.IsEnabled<C_InteractiveAreaShown>(lockable))
    SetInteractionAreaVisibility(world, world.At<C_FullIdTag>(lockable).FullIdTag, false);
  for (const ItemAmounts* const list : config->AllRequirements()) {
    for (const ItemAmountSerializable& requirement : *list) Fulfil(world, lockable, requirement);
  }
}

}  // namespace Varnholt::Server
