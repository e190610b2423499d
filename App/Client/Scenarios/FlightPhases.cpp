#include "App/Client/Obstacles/ObstacleLandingModuleView.h"
#include "App/Client/Scenarios/AScenarioPhaseHandler.h"
#include "App/Client/Scenarios/ScenarioPhaseHandlers.h"
#include "App/Client/Sounds/SoundManager.h"
#include "App/Common/Entities/FindEntity.h"
#include "Configs/Scenarios/ScenarioPhaseConfigs.h"
#include "Engine/Motion/TransformTweens.h"

namespace Varnholt::Client {

using namespace Common;

namespace {

// Null, with a line in the log, when the map has none: the scene goes on without it.
ObstacleLandingModuleView* FindModule(Engine::World& world, const FullIdTag& tag) {
  const Engine::Entity module = FindObjectByFullIdTag<C_ObstacleView>(world, tag);
  auto* const view =
      module ? dynamic_cast<ObstacleLandingModuleView*>(world.At<C_ObstacleView>(module).View.Get()) : nullptr;
  if (!view) EngineLoggerUtils::Error("Scenario flights", "Landing module [{}] was not found", tag.ToString());
  return view;
}

void SetHeight(Engine::SceneObject& object, float height) {
  const glm::vec3 place = object.GetTransform().Position();
  object.GetTransform().SetPosition({place.x, height, place.z});
}

void Land(Engine::World& world, const LandModule_ScenarioPhaseConfig& phase, std::function<void()> finished) {
  ObstacleLandingModuleView* const module = FindModule(world, phase.FullIdTag);
  if (!module) return finished();
  ServicesOf(world).Need<SoundManager>()->PlaySound(SoundType::landing_Module_Fire, "", &module->Object());
  module->StartLanding(phase.Duration);
  Engine::MoveTo(module->Object(), Engine::Axis::Y, 0, phase.Duration)
      .From(phase.YFrom)
      .Ease(phase.Ease)
      .OnKilled(std::move(finished))
      .TiedTo(module->Object());
}
void StandOnLand(Engine::World& world, const LandModule_ScenarioPhaseConfig& phase) {
  ObstacleLandingModuleView* const module = FindModule(world, phase.FullIdTag);
  if (!module) return;
  module->StartLanding(0);
  SetHeight(module->Object(), 0);
}

void MoveDoors(Engine::World& world, const DoorLandingModuleControl_ScenarioPhaseConfig& phase,
               std::function<void()> finished, bool isAnimated) {
  ObstacleLandingModuleView* const module = FindModule(world, phase.FullIdTag);
  if (!module) return finished();
  phase.NeedOpen ? module->OpenDoor(std::move(finished), isAnimated)
                 : module->CloseDoor(std::move(finished), isAnimated);
}
void SlideDoors(Engine::World& world, const DoorLandingModuleControl_ScenarioPhaseConfig& phase,
                std::function<void()> finished) {
  MoveDoors(world, phase, std::move(finished), true);
}
void SetDoors(Engine::World& world, const DoorLandingModuleControl_ScenarioPhaseConfig& phase) {
  MoveDoors(world, phase, [] {}, false);
}

}  // namespace

void RegisterFlightPhases(ScenarioPhaseHandlerRegistry& registry) {
  registry.Register<AwaitedAct<&Land, &StandOnLand>, AwaitedAct<&SlideDoors, &SetDoors>>();
}

}  // namespace Varnholt::Client
