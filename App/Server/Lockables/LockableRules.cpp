#include "App/Server/Lockables/LockableRules.h"

#include "App/Common/Components/Colliders.h"
#include "App/Common/Components/Contracts.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Lockables.h"
#include "App/Common/Components/Map.h"
#include "App/Common/Components/MapObjects.h"
#include "App/Common/Entities/FindEntity.h"
#include "App/Common/Items/Inventory.h"
#include "App/Common/Messages/InventoryMessages.h"
#include "App/Common/Messages/MapObjectMessages.h"
#include "App/Common/Requirements/RequirementsHelper.h"
#include "App/Common/Saves/IStorageManager.h"
#include "App/Common/Systems/S_MessageBase.h"
#include "App/Common/Systems/SystemGroups.h"
#include "App/Server/Lockables/ServerLockableManager.h"
#include "App/Server/Transactions/ServerTransactionManager.h"
#include "Configs/Maps/MapConfig.h"
#include "Vocabulary/ItemType.h"
#include "Vocabulary/StaticCaches.h"

namespace Varnholt::Server {

using namespace Common;

namespace {

ServerLockableManager& LockablesOf(Engine::World& world) {
  return ServicesOf(world).Need<ServerLockableManager>();
}

const Inventory* InventoryOf(Engine::World& world, Engine::Entity entity) {
  const C_Inventory* const held = world.Get<C_Inventory>(entity);
  return held ? held->Inventory.get() : nullptr;
}

// Takes what the hero pays on platforms, and opens what is paid for.
class S_ServerCheckUnlocker final : public S_MessageBase {
  void OnCreate() override { On(&S_ServerCheckUnlocker::Pay); }

  // Takes no more than the price still asks for, and no more than the hero has.
  void Pay(const LockableTransactionRequestNetworkMessage& request) {
    Engine::World& world = GetWorld();
    const EntityRegistry& registry = ServicesOf(world).Need<EntityRegistry>();
    const Engine::Entity platform = registry.GetEntity(request.TargetEntityId);
    const Inventory* const payer = InventoryOf(world, registry.GetEntity(request.SourceEntityId));
    const Inventory* const paid = InventoryOf(world, platform);
    // The platform may have left while the hero was still paying.
    const C_LockableLink* const lockable = world.Get<C_LockableLink>(platform);
    const ItemType type = request.ItemAmount.ItemType;
    if (!payer || !paid || !lockable || !StaticCaches::IsItem(StaticCaches::ResourceItems, type)) return;
    for (const CS_UnlockRequirements& price : world.At<CS_UnlockRequirements>(lockable->Entity)) {
      if (price.Requirement.ItemType != type) continue;
      const int amount = std::min({request.ItemAmount.Amount, payer->GetItemAmount(type),
                                   price.Requirement.Amount - paid->GetItemAmount(type)});
      if (amount < 1) continue;
      Service<ServerTransactionManager>().ApplyTransactionImmediate(
          {{type, amount}, request.SourceEntityId, request.TargetEntityId});
    }
  }

  void OnUpdate() override {
    HandleMessages();
    Engine::World& world = GetWorld();
    for (auto [platform, lockable, paid] :
         world.Query<const C_LockableLink, const C_Inventory>()
             .With<C_UnlockerTag, C_LockableShowState_Shown, C_LockableLockState_Unlocked>()) {
      if (AreRequirementsFulfilled(world, world.At<CS_UnlockRequirements>(lockable.Entity),
                                   paid.Inventory.get())) {
        LockablesOf(world).Unlock(lockable.Entity);
      }
    }
  }
};

// Watches what waits to appear, and what opens without a price.
class S_ServerTrackLockable final : public Engine::System {
 public:
  using After = Engine::Systems<S_ServerCheckUnlocker>;

 private:
  void OnUpdate() override {
    Engine::World& world = GetWorld();
    for (auto [hidden, requirements] : world.Query<const CS_ShowRequirements>().With<C_ShowTrackTag>()) {
      if (!IsUsed(hidden)) ShowOrWait(hidden, requirements);
    }
    for (auto [locked, requirements] :
         world.Query<const CS_UnlockRequirements>().With<C_UnlockTrackTag>().None<C_UnlockerLink>()) {
      if (AreRequirementsFulfilled(world, requirements, &PayerFor(locked))) LockablesOf(world).Unlock(locked);
    }
  }

  // The hero first has something else to do with the object that the platform opens.
  bool IsUsed(Engine::Entity platform) {
    const C_LockableLink* const lockable = GetWorld().Get<C_LockableLink>(platform);
    return lockable && GetWorld().IsEnabled<C_InteractiveAreaShown>(lockable->Entity);
  }

  void ShowOrWait(Engine::Entity hidden, const std::vector<CS_ShowRequirements>& requirements) {
    const Inventory& payer = PayerFor(hidden);
    if (AreRequirementsFulfilled(GetWorld(), requirements, &payer)) {
      LockablesOf(GetWorld()).Show(hidden);
    } else if (!GetUncompletedRequirementsByType(GetWorld(), requirements, ItemType::HexUnlocked).empty()) {
      // The hex that is missing looks at this object again when it opens.
      GetWorld().Remove<C_ShowTrackTag>(hidden);
    }
  }

  const Inventory& PayerFor(Engine::Entity lockable) {
    const Inventory* const own = InventoryOf(GetWorld(), lockable);
    return own ? *own : _nothing;
  }

  const Inventory _nothing{};
};

class S_MarkShownContractProviderAsProcessAvailable final : public Engine::System {
 public:
  using After = Engine::Systems<S_ServerTrackLockable>;

 private:
  void OnUpdate() override {
    for (auto [provider] : GetWorld()
                               .Query<>()
                               .With<C_ContractProvider, C_LockableShowState_Shown>()
                               .Disabled<C_ContractProcessAvailableTag>()) {
      GetWorld().Enable<C_ContractProcessAvailableTag>(provider);
    }
  }
};

class S_InteractionAreas final : public S_MessageBase {
  void OnCreate() override { On(&S_InteractionAreas::Switch); }

  void Switch(const RequestInteractionAreaVisibilityNetworkMessage& request) {
    SetInteractionAreaVisibility(GetWorld(), request.ObjectFullIdTag, request.IsVisible);
  }
};

}  // namespace

bool SetInteractionAreaVisibility(Engine::World& world, const FullIdTag& object, bool isVisible) {
  if (object.MapId != world.Single<C_CurrentMapConfig>().MapConfig->Id) return false;
  const Engine::Entity found = FindObjectByFullIdTag<C_InteractiveAreaShown>(world, object);
  // What is turned off is gone for good: it gets no area back, and no quest waits for that.
  const auto* const lockable = world.Get<C_LockableObjectData>(found);
  if (!found || (lockable && !lockable->IsTurnedOn)) return true;
  world.Enable<C_InteractiveAreaShown>(found, isVisible);
  world.Enable<CS_InteractableColliders>(found, isVisible);
  const DiContext& services = ServicesOf(world);
  services.Need<IStorageManager>().SaveData(found);
  SendToOtherSide(
      world, SetInteractionAreaVisibilityNetworkMessage{world.At<C_EntityId>(found).EntityId, isVisible});
  return true;
}

void AddLockableRules(Engine::World& world) {
  AddSystems<CoreLogicGroup, S_ServerCheckUnlocker, S_ServerTrackLockable,
             S_MarkShownContractProviderAsProcessAvailable, S_InteractionAreas>(world);
}

}  // namespace Varnholt::Server
