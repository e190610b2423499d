/*
 * Lets scenes change things on the map: obstacles, monsters, interaction areas, colliders and
 * camera targets. Phases name their object by a tag that includes its map. Some functions change
 * the entity here and then tell the other side, some only send a request, and colliders and camera
 * targets change only here. An object that is not found is passed over, so the scene goes on.
 * Fading is the one phase that takes time; the others are over in the frame they start.
 */
#include "App/Adapter/SendToOtherSide.h"
#include "App/Client/Obstacles/MaterialAlphaChanger.h"
#include "App/Client/Obstacles/ObstacleView.h"
#include "App/Client/Scenarios/AScenarioPhaseHandler.h"
#include "App/Client/Scenarios/ScenarioPhaseHandlers.h"
#include "App/Common/Components/Colliders.h"
#include "App/Common/Components/Map.h"
#include "App/Common/Components/MapObjects.h"
#include "App/Common/Components/Units.h"
#include "App/Common/Components/Views.h"
#include "App/Common/Entities/FindEntity.h"
#include "App/Common/Messages/MapObjectMessages.h"
#include "App/Common/Messages/UnitMessages.h"
#include "App/Common/Rules/ObstacleRules.h"
#include "Configs/Maps/MapConfig.h"
#include "Configs/Scenarios/ScenarioPhaseConfigs.h"
#include "Engine/Scene/SceneObject.h"

namespace Varnholt::Client {

using namespace Common;
using Engine::Entity;

namespace {

bool IsOnMap(Engine::World& world, const FullIdTag& object) {
  return object.MapId == world.Single<C_CurrentMapConfig>().MapConfig->Id;
}

// Messages about a change already made here name the object by this number, while requests carry
// the tag, which needs no entity in this world. The entity must have a C_EntityId.
int NumberOf(Engine::World& world, Entity entity) {
  return world.At<C_EntityId>(entity).EntityId;
}

void ChangeObstaclePosition(Engine::World& world, const ChangeObstaclePosition_ScenarioPhaseConfig& phase) {
  // An obstacle of another map has no entity to move here, so the other side is asked by tag.
  if (!IsOnMap(world, phase.ObstacleFullIdTag)) {
    return SendToOtherSide(
        world, RequestMapObjectChangePositionNetworkMessage{phase.ObstacleFullIdTag, phase.TransformIndex});
  }
  const Entity obstacle = FindObjectByFullIdTag<C_ObstacleTransformIdx>(world, phase.ObstacleFullIdTag);
  // An obstacle already in this place is neither moved nor reported, so playing the phase again
  // does no harm.
  if (!obstacle || world.At<C_ObstacleTransformIdx>(obstacle).Index == phase.TransformIndex) return;
  // The other side hears of the new place only if the move succeeded here.
  if (MoveObstacle(world, obstacle, phase.TransformIndex))
    SendToOtherSide(world,
                    ChangeObstacleTransformNetworkMessage{NumberOf(world, obstacle), phase.TransformIndex});
}

// An obstacle whose model cannot fade does not hold up the scene.
void FadeObstacle(Engine::World& world, const SetMaterialAlphaOnObstacleView_ScenarioPhaseConfig& phase,
                  std::function<void()> finished) {
  // Both the obstacle and a MaterialAlphaChanger somewhere in its model are needed; without
  // either, the phase is logged and ends at once.
  const Entity obstacle = FindObjectByFullIdTag<C_ObstacleView>(world, phase.ObstacleId);
  MaterialAlphaChanger* const changer =
      obstacle ? world.At<C_ObstacleView>(obstacle).View->Object().FindInTree<MaterialAlphaChanger>()
               : nullptr;
  // From here on the changer has to call `finished`, as the phase waits for it.
  if (changer) return changer->SetAlpha(phase.FinishAlpha, phase.Duration, std::move(finished));
  EngineLoggerUtils::Error("SetMaterialAlphaOnObstacleView", "There is no obstacle {} that can fade",
                           phase.ObstacleId.ToString());
  finished();
}

// A monster that was awake before stays as it is, also when it was beaten. Monsters of other maps appear
// there the next time that the hero comes.
void EnableMonster(Engine::World& world, const EnableMonster_ScenarioPhaseConfig& phase) {
  if (!IsOnMap(world, phase.MonsterId))
    return SendToOtherSide(world, RequestEnableMonsterNetworkMessage{phase.MonsterId});
  const Entity monster = FindObjectByFullIdTag<C_MonsterTag>(world, phase.MonsterId);
  // Only Hidden turns into Spawned. A second call finds the monster Spawned and sends nothing.
  if (!monster || world.At<C_MonsterState>(monster).State != MonsterState::Hidden) return;
  world.At<C_MonsterState>(monster).State = MonsterState::Spawned;
  SendToOtherSide(world, ChangeMonsterStateNetworkMessage{NumberOf(world, monster), MonsterState::Spawned});
}

// Works only on a monster found in this world: there is no request by tag for other maps, as
// EnableMonster has. The message goes out even if the state was the same before.
void SetUnitPeacefulState(Engine::World& world, const SetUnitPeacefulState_ScenarioPhaseConfig& phase) {
  const Entity monster = FindObjectByFullIdTag<C_MonsterTag>(world, phase.FullIdTag);
  if (!monster) return;
  world.Enable<C_PeacefulStateTag>(monster, phase.IsPeaceful);
  SendToOtherSide(world, ChangeUnitPeacefulStateNetworkMessage{NumberOf(world, monster), phase.IsPeaceful});
}

// Nothing changes here and no entity is looked up; the other side gets the tag and the state as
// the phase gives them.
void ChangeStateableObstacleState(Engine::World& world,
                                  const ChangeStateableObstacleState_ScenarioPhaseConfig& phase) {
  SendToOtherSide(world, ChangeStateableObstacleStateNetworkMessage{phase.FullIdTag, phase.StateIdx});
}

void SetInteractionAreaVisibility(Engine::World& world,
                                  const SetInteractionAreaVisibilityOnObject_ScenarioPhaseConfig& phase) {
  SendToOtherSide(world, RequestInteractionAreaVisibilityNetworkMessage{phase.FullIdTag, phase.IsVisible});
}

void TurnOffMapObject(Engine::World& world, const TurnoffMapObject_ScenarioPhaseConfig& phase) {
  SendToOtherSide(world, RequestTurnOffMapObjectNetworkMessage{phase.FullIdTag});
}

void SetCollidersActivity(Engine::World& world, const SetCollidersActivity_ScenarioPhaseConfig& phase) {
  // No component is asked for, so any kind of object with this tag will do, not just an obstacle.
  const Entity obstacle = FindObjectByFullIdTag<>(world, phase.FullIdTag);
  if (obstacle) world.Enable<CS_Collider>(obstacle, phase.IsActive);
}

void SetCameraStaticTargetActivity(Engine::World& world,
                                   const SetCameraStaticTargetActivity_ScenarioPhaseConfig& phase) {
  const Entity target = FindObjectByFullIdTag<>(world, phase.FullIdTag);
  if (!target) return;
  // The component is added when it is first needed, so the object need not have been made as a
  // camera target. Turning it off never adds one.
  if (phase.IsActive && !world.Has<C_CameraStaticTarget>(target)) world.Add<C_CameraStaticTarget>(target);
  world.Enable<C_CameraStaticTarget>(target, phase.IsActive);
}

}  // namespace

void RegisterMapObjectPhases(ScenarioPhaseHandlerRegistry& registry) {
  // With Act, the same function plays the phase and serves as its ApplyPhaseResult, so a skipped
  // phase sends the same messages as a played one. FadeObstacle has no second function, so its
  // ApplyPhaseResult does nothing.
  registry.Register<Act<&ChangeObstaclePosition>, AwaitedAct<&FadeObstacle>, Act<&EnableMonster>,
                    Act<&SetUnitPeacefulState>, Act<&ChangeStateableObstacleState>,
                    Act<&SetInteractionAreaVisibility>, Act<&TurnOffMapObject>, Act<&SetCollidersActivity>,
                    Act<&SetCameraStaticTargetActivity>>();
}

}  // namespace Varnholt::Client
