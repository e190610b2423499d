/*
 * Plays the phases in which a landing module comes down, its doors move and a rocket takes off.
 * Each phase has two functions: one begins the motion and calls `finished` when it is over, the
 * other puts the object straight into its final state. Both find the view by its tag at the time
 * of the call and keep nothing between calls. When the view is missing, the phase counts as done.
 */
#include "App/Client/Lockables/LockableObjectRocketView.h"
#include "App/Client/Lockables/LockableObjectSystems.h"
#include "App/Client/Obstacles/ObstacleLandingModuleView.h"
#include "App/Client/Scenarios/AScenarioPhaseHandler.h"
#include "App/Client/Scenarios/ScenarioPhaseHandlers.h"
#include "App/Client/Sounds/SoundManager.h"
#include "App/Common/Entities/FindEntity.h"
#include "Configs/Scenarios/ScenarioPhaseConfigs.h"
#include "Engine/Motion/TransformTweens.h"
#include "KW/Common/TransformExtensions.h"

namespace Varnholt::Client {

using namespace Common;

namespace {

// The view of something on the map that can fly. Null, with a line in the log, when the map has none: the
// scene goes on without it. `Holder` is the component that holds the view.
template <class T, class Holder>
T* FindFlying(Engine::World& world, const FullIdTag& tag, std::string_view kind) {
  const Engine::Entity entity = FindObjectByFullIdTag<Holder>(world, tag);
  // A view of another kind gives null as well, and is logged like a missing one.
  T* const view = entity ? dynamic_cast<T*>(world.At<Holder>(entity).View.Get()) : nullptr;
  if (!view)
    EngineLoggerUtils::Error("Scenario flights", "{} [{}] was not found in [{}]", kind, tag.ToString(),
                             world.Name());
  return view;
}
ObstacleLandingModuleView* FindModule(Engine::World& world, const FullIdTag& tag) {
  return FindFlying<ObstacleLandingModuleView, C_ObstacleView>(world, tag, "Landing module");
}
LockableObjectRocketView* FindRocket(Engine::World& world, const FullIdTag& tag) {
  return FindFlying<LockableObjectRocketView, C_LockableObjectView>(world, tag, "Rocket");
}

// Lowers the module from YFrom to height 0, while its own landing effects run for the same time.
void Land(Engine::World& world, const LandModule_ScenarioPhaseConfig& phase, std::function<void()> finished) {
  ObstacleLandingModuleView* const module = FindModule(world, phase.FullIdTag);
  // The handler asks each frame whether `finished` was called, so a return without it would hold
  // up the scene for good.
  if (!module) return finished();
  ServicesOf(world).Need<SoundManager>().PlaySound(SoundType::landing_Module_Fire, "", &module->Object());
  module->StartLanding(phase.Duration);
  Engine::MoveTo(module->Object(), Engine::Axis::Y, 0, phase.Duration)
      .From(phase.YFrom)
      .Ease(phase.Ease)
      .OnKilled(std::move(finished))
      .TiedTo(module->Object());
}
// Works whether or not Land has begun: the scene may have been left before, or the phase skipped
// halfway.
void StandOnLand(Engine::World& world, const LandModule_ScenarioPhaseConfig& phase) {
  ObstacleLandingModuleView* const module = FindModule(world, phase.FullIdTag);
  if (!module) return;
  // Must come before the height is set, or a tween still running would move the module away from
  // it again.
  Engine::KillTweensOf(module->Object());
  module->StartLanding(0);
  KW::SetWorldY(module->Object().GetTransform(), 0);
}

void MoveDoors(Engine::World& world, const DoorLandingModuleControl_ScenarioPhaseConfig& phase,
               std::function<void()> finished, bool isAnimated) {
  ObstacleLandingModuleView* const module = FindModule(world, phase.FullIdTag);
  if (!module) return finished();
  // Only one branch runs, so `finished` is moved from once.
  phase.NeedOpen ? module->OpenDoor(std::move(finished), isAnimated)
                 : module->CloseDoor(std::move(finished), isAnimated);
}
void SlideDoors(Engine::World& world, const DoorLandingModuleControl_ScenarioPhaseConfig& phase,
                std::function<void()> finished) {
  MoveDoors(world, phase, std::move(finished), true);
}
void SetDoors(Engine::World& world, const DoorLandingModuleControl_ScenarioPhaseConfig& phase) {
  MoveDoors(
      world, phase, [] {}, false);
}

// The counterpart of Land: the rocket rises from height 0 to YTo.
void TakeOff(Engine::World& world, const RocketTakeOff_ScenarioPhaseConfig& phase,
             std::function<void()> finished) {
  LockableObjectRocketView* const rocket = FindRocket(world, phase.FullIdTag);
  if (!rocket) return finished();
  ServicesOf(world).Need<SoundManager>().PlaySound(SoundType::landing_Module_Fire, "", &rocket->Object());
  rocket->StartTakingOff(phase.Duration);
  Engine::MoveTo(rocket->Object(), Engine::Axis::Y, phase.YTo, phase.Duration)
      .From(0)
      .Ease(phase.Ease)
      .OnKilled(std::move(finished))
      .TiedTo(rocket->Object());
}
void StayAbove(Engine::World& world, const RocketTakeOff_ScenarioPhaseConfig& phase) {
  LockableObjectRocketView* const rocket = FindRocket(world, phase.FullIdTag);
  if (!rocket) return;
  // As in StandOnLand, the flight has to stop before the final height is set.
  Engine::KillTweensOf(rocket->Object());
  rocket->StartTakingOff(0);
  KW::SetWorldY(rocket->Object().GetTransform(), phase.YTo);
}

}  // namespace

void RegisterFlightPhases(ScenarioPhaseHandlerRegistry& registry) {
  // The first function of each pair plays the phase, the second is its ApplyPhaseResult. Both must
  // take the same config type, which the template deduces from the first.
  registry.Register<AwaitedAct<&Land, &StandOnLand>, AwaitedAct<&SlideDoors, &SetDoors>,
                    AwaitedAct<&TakeOff, &StayAbove>>();
}

}  // namespace Varnholt::Client
