#include "App/Server/Lockables/LockableObjectSpawner.h"

#include "App/Adapter/SendToOtherSide.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Components/Lockables.h"
#include "App/Common/Components/MapObjects.h"
#include "App/Common/Components/Units.h"
#include "App/Common/Messages/LockableMessages.h"
#include "App/Common/Saves/IStorageManager.h"
#include "App/Common/Services/DiContext.h"
#include "App/Common/Systems/SystemGroups.h"
#include "Engine/Core/Clock.h"

namespace Varnholt::Server {

using namespace Common;
using Engine::Entity;

namespace {

class S_LockableObjectSpawner final : public Engine::System {
  void OnUpdate() override {
    for (auto [spawner, monster] :
         GetWorld()
             .Query<const C_MonsterEntity>()
             .With<C_LockableObjectSpawnerState_Inactive, C_LockableShowState_Shown>()
             .None<C_LockableLockState_Unlocked>())
      Activate(spawner, monster.Entity);
    for (auto [spawner, monster] :
         GetWorld()
             .Query<const C_MonsterEntity>()
             .With<C_LockableObjectSpawnerState_Active, C_LockableLockState_Unlocked>())
      Deactivate(spawner, monster.Entity);
  }

  void Activate(Entity spawner, Entity monster) {
    constexpr double TimeToGetUp = 4;
    Engine::World& world = GetWorld();
    world.Remove<C_LockableObjectSpawnerState_Inactive>(spawner);
    world.Add<C_LockableObjectSpawnerState_Active>(spawner);
    world.At<C_IsAlive>(monster).LastDeathTime = GetClock().UtcNow().AddSeconds(TimeToGetUp);
    // One that was beaten stays so, or what it leaves the first time would come anew with each start.
    MonsterState& state = world.At<C_MonsterState>(monster).State;
    if (state == MonsterState::Hidden) state = MonsterState::Spawned;
    world.Enable<C_CanRespawn>(monster);
    auto& storage = ServicesOf(world).Need<IStorageManager>();
    storage.SaveData(spawner);
    storage.SaveData(monster);
    Tell(spawner, LockableObjectSpawnerState::Active, world.At<C_EntityId>(monster).EntityId);
  }

  void Deactivate(Entity spawner, Entity monster) {
    GetWorld().Remove<C_LockableObjectSpawnerState_Active>(spawner);
    GetWorld().Add<C_LockableObjectSpawnerState_Deactivated>(spawner);
    GetWorld().Add<C_RemoveMonsterAfterDeath>(monster);
    Tell(spawner, LockableObjectSpawnerState::Deactivated, Unset);
  }

  void Tell(Entity spawner, LockableObjectSpawnerState state, int monsterId) {
    SendToOtherSide(GetWorld(), ChangeLockableObjectSpawnerStateNetworkMessage{
                                    GetWorld().At<C_EntityId>(spawner).EntityId, state, monsterId});
  }
};

}  // namespace

void AddLockableObjectSpawner(Engine::World& world) {
  AddSystems<CoreLogicGroup, S_LockableObjectSpawner>(world);
}

}  // namespace Varnholt::Server
