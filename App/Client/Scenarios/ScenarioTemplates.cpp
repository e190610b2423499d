/*
 * Fits a landing template to a map by copying the scene and replacing those phases that depend on
 * the map. ApplyToAny tries the listed kinds on each phase, and the matching Apply overload writes
 * the map's values into a copy. The configs themselves are shared and stay unchanged.
 */
#include "App/Client/Scenarios/ScenarioTemplates.h"

#include "Configs/Maps/MapProperties.h"
#include "Configs/Scenarios/ScenarioPhaseConfigs.h"

namespace Varnholt::Client {

using namespace Common;

namespace {

using Phase = std::shared_ptr<IScenarioPhaseConfig>;

// This overload and the next are no templates, so they win over the generic Apply below, and the
// hero's phases get places instead of the module's tag.
void Apply(SetHeroPoint_ScenarioPhaseConfig& phase, const MapProperties& map) {
  phase.Position = map.HeroFromPosition;
  phase.Rotation = map.HeroFromRotation;
}
void Apply(WalkHeroTo_ScenarioPhaseConfig& phase, const MapProperties& map) {
  phase.Position = map.HeroToPosition;
  phase.Accuracy = map.HeroToAccuracy;
}
// All other phases of a template are about the landing module.
template <class Config>
void Apply(Config& phase, const MapProperties& map) {
  phase.FullIdTag = map.LandingModuleTagId;
}

// A copy of the phase with the map's properties. Null when the phase is of another kind.
template <class Config>
Phase TryApply(const Phase& phase, const MapProperties& map) {
  const auto* const original = dynamic_cast<const Config*>(phase.get());
  if (!original) return nullptr;
  // Copied because the original phase belongs to the shared template, which other maps may fill
  // with other values.
  const auto applied = std::make_shared<Config>(*original);
  Apply(*applied, map);
  return applied;
}

// Phases of other kinds stay as they are.
template <class... Config>
Phase ApplyToAny(const Phase& phase, const MapProperties& map) {
  // The fold stops at the first kind that matches, so later kinds are not tried.
  Phase applied;
  ((applied = TryApply<Config>(phase, map)) || ...);
  return applied ? applied : phase;
}

}  // namespace

bool IsTemplateOf(const MapProperties& map, const ScenarioConfig& scenario) {
  // Compares identity, not content: a copy made by ApplyParamsToTemplate is no longer recognised
  // as a template.
  return &scenario == map.ChangedPlanetTemplateScenario.Get() || &scenario == map.StartOnPlanetTemplateScenario.Get();
}

std::shared_ptr<const ScenarioConfig> ApplyParamsToTemplate(const ScenarioConfig& scenario,
                                                            const MapProperties& map) {
  // This copies only the pointers to the phases. Both scenes share them until the loop puts a new
  // phase in place.
  const auto applied = std::make_shared<ScenarioConfig>(scenario);
  for (Phase& phase : applied->Phases) {
    phase = ApplyToAny<SetHeroPoint_ScenarioPhaseConfig, WalkHeroTo_ScenarioPhaseConfig,
                       SetCollidersActivity_ScenarioPhaseConfig,
                       SetInteractionAreaVisibilityOnObject_ScenarioPhaseConfig, LandModule_ScenarioPhaseConfig,
                       DoorLandingModuleControl_ScenarioPhaseConfig>(phase, map);
  }
  return applied;
}

}  // namespace Varnholt::Client
