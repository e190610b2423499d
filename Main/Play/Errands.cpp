#include "Main/Play/Errands.h"

#include <fmt/core.h>

#include <algorithm>
#include <stdexcept>

#include "App/Common/Components/Contracts.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Lockables.h"
#include "App/Common/Components/Map.h"
#include "App/Common/Components/MapObjects.h"
#include "Configs/InteractionButtons/InteractionButtonConfig.h"
#include "Configs/Workbenches/WorkbenchConfig.h"
#include "Engine/Ecs/World.h"
#include "Vocabulary/C_Transform.h"
#include "Vocabulary/ItemType.h"
#include "Vocabulary/StaticCaches.h"

namespace Varnholt {

using namespace Common;
using Engine::Entity;

namespace {

Entity FindLockable(Engine::World& world, const std::string& name) {
  for (auto [object, tag] : world.Query<const C_FullIdTag>()) {
    if (("/" + tag.FullIdTag.ToString()).ends_with("/" + name)) return object;
  }
  throw std::runtime_error("The map has no " + name);
}

// The land that has to be open before this object can be seen, or null.
Entity FindCondition(Engine::World& world, Entity lockable) {
  const auto* const requirements = world.Get<CS_ShowRequirements>(lockable);
  if (!requirements || !world.Has<C_LockableShowState_Hidden>(lockable)) return {};
  for (const auto& [requirement] : *requirements) {
    if (requirement.ItemType != ItemType::HexUnlocked) continue;
    const Entity hex = world.Single<C_HexesCache>().Find(requirement.Amount);
    if (world.Has<C_LockableLockState_Locked>(hex)) return hex;
  }
  return {};
}

// Whether the platform waits for a token that the hero still has to get.
bool WaitsForToken(const Worker& worker, Entity platform) {
  const auto* const requirements = worker.World().Get<CS_ShowRequirements>(platform);
  return requirements && std::ranges::any_of(*requirements, [&](const CS_ShowRequirements& wanted) {
           const ItemAmount& item = wanted.Requirement;
           return item.ItemType == ItemType::Token &&
                  !worker.Owned().HasDataItem(ItemType::Token, item.Amount);
         });
}

// Uses the switches of this map that nobody has used yet.
void UseSwitch(Worker& worker) {
  constexpr float NearEnough = 1.5f;
  Engine::World& world = worker.World();
  for (auto [button, config, data] :
       world.Query<const C_InteractionButtonConfig, const C_InteractionButtonData>()) {
    if (data.IsUsed) continue;
    const std::string type(Engine::EnumName(config.Config->Type));
    if (worker.GoTo(Ground(world.At<C_Transform>(button).Position), NearEnough))
      worker.Press("InteractiveButton_" + type + "/Use");
    return;
  }
  worker.Rest();
}

}  // namespace

bool Open(Worker& worker, const std::string& name) {
  Engine::World& world = worker.World();
  const Entity lockable = FindLockable(world, name);
  if (world.Has<C_LockableLockState_Unlocked>(lockable)) return worker.Rest();
  const C_UnlockerLink* const link = world.Get<C_UnlockerLink>(lockable);
  const Entity platform = link ? link->UnlockerEntity : Entity();
  if (const Entity before = FindCondition(world, lockable)) {
    Open(worker, world.At<C_FullIdTag>(before).FullIdTag.ToString());
    return false;
  }
  // The platform waits for the scene that begins in the object's ring.
  if (world.Has<C_LockableShowState_Shown>(lockable) && world.IsEnabled<C_InteractiveAreaShown>(lockable)) {
    worker.StepInto(lockable);
    return false;
  }
  if (platform && WaitsForToken(worker, platform)) {
    UseSwitch(worker);
    return false;
  }
  // The object appears, or opens.
  if (!world.Has<C_LockableShowState_Shown>(lockable) || !world.Has<C_LockableShowState_Shown>(platform)) {
    worker.Rest();
    return false;
  }
  const Inventory& paid = *world.At<C_Inventory>(platform).Inventory;
  std::vector<ItemAmount> unpaid;
  for (const CS_UnlockRequirements& price : world.At<CS_UnlockRequirements>(lockable)) {
    const ItemType type = price.Requirement.ItemType;
    if (StaticCaches::IsItem(StaticCaches::ResourceItems, type))
      unpaid.push_back({type, price.Requirement.Amount - paid.GetItemAmount(type)});
  }
  if (!worker.Fetch(unpaid)) return false;
  worker.StepInto(platform);
  return false;
}

int TierOf(const Worker& worker, ToolType tool) {
  return worker.Owned().GetLastObtainedItemTier(ToItemType(tool));
}

bool ImproveTool(Worker& worker, ToolType tool, int tier) {
  if (TierOf(worker, tool) >= tier) return worker.Rest();
  Engine::World& world = worker.World();
  for (auto [workbench, type, contract] :
       world.Query<const C_WorkbenchTypeConfig, const C_CurrentContract>()) {
    if (type.TypeConfig->ToolType != tool) continue;
    // The workbench is still to appear, or at work.
    if (!world.Has<C_LockableShowState_Shown>(workbench) || world.IsEnabled<C_ContractProcess>(workbench)) {
      worker.Rest();
    } else if (worker.Fetch(contract.Config->GetRequirementsForNContracts(1))) {
      worker.Order(workbench);
    }
    return false;
  }
  throw std::runtime_error(fmt::format("The map has no workbench for the {}", Engine::EnumName(tool)));
}

}  // namespace Varnholt
