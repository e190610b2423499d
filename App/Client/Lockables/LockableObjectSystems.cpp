#include "App/Client/Lockables/LockableObjectSystems.h"

#include "App/Client/World/ViewBuilder.h"
#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Colliders.h"
#include "App/Common/Components/Deposits.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Components/MapObjects.h"
#include "App/Common/Components/Units.h"
#include "App/Common/Entities/EntityRegistry.h"
#include "App/Common/Messages/LockableMessages.h"
#include "App/Common/Systems/S_MessageBase.h"
#include "App/Common/Systems/SystemGroups.h"
#include "Configs/LockableObjects/LockableObjectConfig.h"
#include "Engine/Core/Clock.h"

namespace Varnholt::Client {

using namespace Common;
using Engine::Entity;

namespace {

class S_BuildLockableObjects final : public S_BuildViews<C_LockableObjectView, C_LockableObjectConfig> {
  void Build(Entity object) override {
    Engine::World& world = GetWorld();
    if (!world.At<C_LockableObjectData>(object).IsTurnedOn) return;
    const LockableObjectConfig& config = *world.At<C_LockableObjectConfig>(object).Config;
    LockableObjectView* const view = SpawnInTurn(
        object, "LockableObject_" + std::string(Engine::EnumName(config.Type)), MapViewKind::LockableObjects);
    if (!view) return;
    view->SetData(world, object);
    if (FinishAppearing(object)) {
      view->GrowIn();
      if (world.IsEnabled<C_InteractiveAreaShown>(object)) ShowInteractionArea(object);
    }
    if (world.Has<C_LockableLockState_Unlocked>(object)) view->Unlock(false);
    world.Enable<CS_Collider>(object);
    if (const auto* const locked = world.Get<C_LockableObjectLockedCollidersLink>(object))
      world.Enable<CS_Collider>(locked->Entity);
  }

  void ShowInteractionArea(Entity object) {
    GetWorld().Enable<CS_InteractableColliders>(object);
    Services().Need<ChangesManager>().AppendChanges<CS_InteractableColliders>(object);
  }
};

// A monster comes out of its cage, and dies for good once the cage is open.
class S_LockableObjectSpawner final : public S_MessageBase {
  void OnCreate() override { On(&S_LockableObjectSpawner::ChangeState); }

  void ChangeState(const ChangeLockableObjectSpawnerStateNetworkMessage& message) {
    Engine::World& world = GetWorld();
    const Entity spawner = Service<EntityRegistry>().GetEntity(message.EntityId);
    const C_MonsterEntity* const monster = world.Get<C_MonsterEntity>(spawner);
    if (!monster) return;
    if (message.State == LockableObjectSpawnerState::Active) {
      world.Remove<C_LockableObjectSpawnerState_Inactive>(spawner);
      world.Add<C_LockableObjectSpawnerState_Active>(spawner);
      world.At<C_MonsterState>(monster->Entity).State = MonsterState::Spawned;
    } else {
      world.Remove<C_LockableObjectSpawnerState_Active>(spawner);
      world.Add<C_LockableObjectSpawnerState_Deactivated>(spawner);
      world.Add<C_RemoveMonsterAfterDeath>(monster->Entity);
    }
  }
};

// Deposits that a machine brings back grow back all together, some time after the last one was touched.
class S_LockableObjectDepositGeneratorGeneration final : public Engine::System {
  void OnUpdate() override {
    for (auto [machine, config, deposits] :
         GetWorld()
             .Query<const C_LockableObjectConfig, const CS_DepositForGeneratorEntities>()
             .With<C_LockableObjectDepositGeneratorTag, C_LockableShowState_Shown>()) {
      const auto pause =
          Engine::TimeSpan::FromSeconds(config.Config->DepositGenerator->RespawnDepositTimeInSeconds);
      if (AreUsedUpFor(deposits, pause)) {
        for (const auto& deposit : deposits) GetWorld().Enable<C_DepositRestoreRequest>(deposit.E_deposit);
      }
    }
  }

  bool AreUsedUpFor(const std::vector<CS_DepositForGeneratorEntities>& deposits, Engine::TimeSpan pause) {
    const Engine::DateTime now = GetClock().UtcNow();
    return std::all_of(deposits.begin(), deposits.end(), [&](const auto& entry) {
      const Entity deposit = entry.E_deposit;
      return GetWorld().At<C_ResourceDepositRemainingResourceAmount>(deposit).Amount == 0 &&
             now - GetWorld().At<C_ResourceDepositLastInteractionTime>(deposit).LastTime >= pause;
    });
  }
};

}  // namespace

void AddLockableObjectViewBuilder(Engine::World& world) {
  AddSystems<ViewSpawnGroup, S_BuildLockableObjects>(world);
}

void AddLockableObjectSystems(Engine::World& world) {
  AddSystems<CoreLogicGroup, S_LockableObjectSpawner, S_LockableObjectDepositGeneratorGeneration>(world);
}

}  // namespace Varnholt::Client
