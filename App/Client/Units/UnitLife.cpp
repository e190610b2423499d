#include "App/Client/Units/UnitLife.h"

#include "App/Client/Monsters/MonsterLoot.h"
#include "App/Client/Monsters/UnitStates.h"
#include "App/Client/Statistics/ClientStatisticsManager.h"
#include "App/Client/Vibration/VibrationManager.h"
#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Colliders.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Map.h"
#include "App/Common/Components/Tools.h"
#include "App/Common/Components/Values.h"
#include "App/Common/Entities/EntityRegistry.h"
#include "App/Common/Events/EventManager.h"
#include "App/Common/Events/UnitEvents.h"
#include "App/Common/Messages/UnitMessages.h"
#include "App/Common/Raids/RaidLevels.h"
#include "App/Common/Systems/S_MessageBase.h"
#include "App/Common/Systems/SystemGroups.h"
#include "Configs/Maps/MapConfig.h"
#include "Configs/Monsters/MonsterConfig.h"
#include "Engine/Core/Clock.h"
#include "ThirdPartyIntegration/Analytics/AnalyticsController.h"
#include "ThirdPartyIntegration/Analytics/PlayAnalytics.h"
#include "Vocabulary/EngineLoggerUtils.h"

namespace Varnholt::Client {

using namespace Common;

class S_MeleeAI;
class S_RangeAI;

namespace {

using Engine::Entity;

class UnitMessages : public S_MessageBase {
 protected:
  DiContext& Services() const { return ServicesOf(GetWorld()); }
  // Null, with an error in the log, when there is no such unit.
  Entity Find(int id) const {
    const Entity unit = Services().Need<EntityRegistry>().GetEntity(id);
    if (!unit) EngineLoggerUtils::Error(Name(), "Entity with id '{}' was not found", id);
    return unit;
  }
};

class S_UnitLive final : public UnitMessages {
  void OnCreate() override {
    On(&S_UnitLive::Die);
    On(&S_UnitLive::Heal);
  }

  void Die(const UnitDeathNetworkMessage& death) {
    Engine::World& world = GetWorld();
    const Entity unit = Find(death.EntityId);
    if (!unit) return;
    world.At<C_IsAlive>(unit).LastDeathTime = GetClock().UtcNow();
    world.Enable<C_IsAlive>(unit, false);
    world.Enable<C_CanRespawn>(unit, false);
    world.Enable<CS_Collider>(unit, false);
    if (world.Has<C_MonsterTag>(unit)) {
      LoseMonster(unit, death);
    } else if (world.Has<C_HeroTag>(unit)) {
      LoseHero(unit, Services().Need<EntityRegistry>().GetEntity(death.LastDamageEntity));
    }
  }

  void LoseMonster(Entity monster, const UnitDeathNetworkMessage& death) {
    Engine::World& world = GetWorld();
    SetUnitState(world, monster, UnitState::Dead);
    DropLoot(world, monster, death.Loot);
    if (death.HasBeenKilledOnce) return;
    world.At<C_MonsterState>(monster).State = MonsterState::WasDead;
    Services().Need<EventManager>().Publish(MonsterKillEvent{world.At<C_MonsterConfig>(monster).Config->Type,
                                                             world.At<C_EntityId>(monster).EntityId});
  }

  void LoseHero(Entity hero, Entity killer) {
    Engine::World& world = GetWorld();
    Services().Need<VibrationManager>().PlayVibration(VibrationPlacement::Death);
    if (!IsOnRaid(world))
      Services().Need<ClientStatisticsManager>().IncrementStatistic(StatisticType::CurrentQuestDeathAmount);
    world.At<C_Respawn>(hero).RequestedState = RespawnState::DespawnJustStarted;
    world.Enable<C_Respawn>(hero);
    if (const auto* const type = world.Get<C_MonsterTypeConfig>(killer))
      Services().Need<AnalyticsController>().SendEvent(HeroDeadEventParamContainer{type->TypeConfig->Type});
  }

  void Heal(const UnitHealNetworkMessage& heal) {
    const Entity unit = Find(heal.EntityId);
    if (!unit) return;
    GetWorld().At<C_HealthPoints>(unit).HealthPoints += heal.Value;
    Services().Need<ChangesManager>().AppendChanges<C_HealthPoints>(unit);
  }
};

class S_UnitRespawn final : public UnitMessages {
 public:
  using After = Engine::Systems<S_UnitLive, S_MeleeAI, S_RangeAI>;

 private:
  void OnCreate() override { On(&S_UnitRespawn::Respawn); }

  void Respawn(const UnitSpawnNetworkMessage& spawn) {
    Engine::World& world = GetWorld();
    const Entity unit = Find(spawn.EntityId);
    if (!unit) return;
    world.Enable<C_CanRespawn>(unit, false);
    world.At<C_HealthPoints>(unit).HealthPoints = static_cast<float>(world.At<C_MaxHP>(unit).Value);
    if (world.Has<C_MonsterTag>(unit)) {
      world.Enable<C_IsAlive>(unit);
      PutHome(world, unit);
    } else if (world.Has<C_HeroTag>(unit)) {
      RaiseHero(unit);
    }
  }

  void RaiseHero(Entity hero) {
    Engine::World& world = GetWorld();
    ChangesManager& changes = Services().Need<ChangesManager>();
    world.At<C_Respawn>(hero).RequestedState = RespawnState::SpawnJustStarted;
    world.Enable<C_Respawn>(hero);
    changes.AppendChanges<C_HealthPoints>(hero);
    for (auto [tool, type] : world.Query<const C_ToolType>().With<C_ToolTag>()) {
      if (type.ToolType != ToolType::Pickaxe) continue;
      C_HeroActiveTool& active = world.At<C_HeroActiveTool>(hero);
      active.E_activeTool = tool;
      active.ToolChangedFlag = true;
      changes.AppendChanges<C_HeroActiveTool>(hero);
    }
  }
};

}  // namespace

void AddUnitLife(Engine::World& world) {
  AddSystems<CoreLogicGroup, S_UnitLive, S_UnitRespawn>(world);
}

}  // namespace Varnholt::Client
