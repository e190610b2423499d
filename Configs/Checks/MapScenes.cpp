/*
 * Gathers the scenes that maps begin by themselves: on arrival, when something locked is opened,
 * and when the hero comes into an area. The constructor of MapScenes goes through the maps one by
 * one and fills Scenes, which FindMapScenes hands out. The entries point into the config, so it
 * must outlive them. The two functions at the end answer questions about a single scene or
 * obstacle.
 */
#include "Configs/Checks/MapScenes.h"

#include <algorithm>

#include "Configs/Checks/VisitMapObjects.h"
#include "Configs/GameConfig.h"
#include "Configs/Scenarios/ScenarioPhaseConfigs.h"

namespace Varnholt::Common {
namespace {

// Whether the scene takes the area away in which the hero begins it.
bool EndsItself(const MapScene& scene) {
  // One phase that hides the area of the scene's own source is enough, whatever later phases do.
  // Scene and Source must be set before this is asked.
  return std::ranges::any_of(scene.Scene->Phases, [&](const std::shared_ptr<IScenarioPhaseConfig>& phase) {
    const SceneResult result = phase->Result();
    return result.Trace == Trace::AreaShown && result.Object == scene.Source && !result.IsOn;
  });
}

class MapScenes {
 public:
  explicit MapScenes(const GameConfig& config) : _types(config.GameObjectConfigs) {
    for (const std::shared_ptr<MapConfig>& map : config.MapConfigs) {
      AddArrivals(*map);
      AddOpenings(*map);
      AddMeetings(*map);
    }
  }

  std::vector<MapScene> Scenes;

 private:
  void AddArrivals(const MapConfig& map) {
    const MapProperties& properties = map.MapProperties;
    const auto add = [&](const ScenarioRef& scene, bool isTemplate) {
      if (scene)
        Scenes.push_back({.Map = &map, .Scene = scene.Get(), .IsRepeated = true, .IsTemplate = isTemplate});
    };
    add(properties.ChangedPlanetScenario, false);
    add(properties.DefaultStartPlanetScenario, false);
    // The template scenes are played only with a landing module, so on other maps they do not
    // count even when they are set.
    if (!properties.IsNeedLandingModule) return;
    add(properties.ChangedPlanetTemplateScenario, true);
    add(properties.StartOnPlanetTemplateScenario, true);
  }

  // Nobody pays for what is free, so nobody sees its scene.
  void AddOpenings(const MapConfig& map) {
    VisitLockables(map, [&](const std::string&, const LockableConfig& lockable) {
      if (lockable.OnUnlockScenario && lockable.IsLocked())
        Scenes.push_back({.Map = &map,
                          .Scene = lockable.OnUnlockScenario.Get(),
                          .Source = lockable.FullIdTag,
                          .Opened = &lockable});
    });
  }

  void AddMeetings(const MapConfig& map) {
    for (const InteractionButtonConfig& button : map.InteractionButtons) {
      // Buttons keep the defaults of MapScene: the area is shown, and the scene is not repeated.
      if (button.Scenario)
        AddMeeting(map, button, _types.GetInteractionButtonConfig(button.Type), button.Scenario);
    }
    for (const LockableObjectConfig& object : map.LockableObjects) {
      if (!object.InteractionAreaScenario) continue;
      AddMeeting(map, object, _types.GetLockableObjectTypeConfig(object.Type),
                 object.InteractionAreaScenario);
      // This is the entry that AddMeeting has just added, so nothing may add another in between.
      Scenes.back().IsAreaShown = object.IsInteractionAreaShown;
      // The hero can begin the scene again by coming back, unless it hides its own area.
      Scenes.back().IsRepeated = !EndsItself(Scenes.back());
    }
    for (const ObstacleConfig& obstacle : map.Obstacles) {
      const auto* const talk =
          dynamic_cast<const RunScenarioObstacleAdditionalConfig*>(obstacle.AdditionalConfig.get());
      // Obstacles with another AdditionalConfig, or none, begin no scene here.
      if (!talk || !talk->Scenario) continue;
      AddMeeting(map, obstacle, _types.GetObstacleTypeConfig(obstacle.Type), talk->Scenario);
      Scenes.back().IsAreaShown = IsAreaShownAtFirst(obstacle);
      Scenes.back().IsRepeated = !EndsItself(Scenes.back());
    }
  }

  template <class T>
  void AddMeeting(const MapConfig& map, const T& object, const CollidersConfig& type,
                  const ScenarioRef& scene) {
    Scenes.push_back({.Map = &map,
                      .Scene = scene.Get(),
                      .Source = object.FullIdTag,
                      .Area = GetInteractionAreaColliderData(object.Transform(), type.InteractionArea)});
  }

  const GameObjectConfigs& _types;
};

}  // namespace

std::vector<MapScene> FindMapScenes(const GameConfig& config) {
  return MapScenes(config).Scenes;
}

std::optional<glm::vec3> FindLastPlaceOfHero(const MapScene& scene) {
  // Phases are read in order and later ones overwrite earlier ones: a scene that sets the hero
  // down at A and lets him walk to B gives B.
  std::optional<glm::vec3> place;
  for (const std::shared_ptr<IScenarioPhaseConfig>& phase : scene.Scene->Phases) {
    if (const auto* const point = dynamic_cast<const SetHeroPoint_ScenarioPhaseConfig*>(phase.get()))
      place = scene.IsTemplate ? scene.Map->MapProperties.HeroFromPosition : point->Position;
    if (const auto* const walk = dynamic_cast<const WalkHeroTo_ScenarioPhaseConfig*>(phase.get()))
      place = scene.IsTemplate ? scene.Map->MapProperties.HeroToPosition : walk->Position;
  }
  return place;
}

// An IsInteractionEnable that is not set counts as false.
bool IsAreaShownAtFirst(const ObstaclePlacementConfig& obstacle) {
  // A skin can always be looked at.
  return obstacle.IsInteractionAreaVisible || obstacle.IsInteractionEnable.value_or(false) ||
         dynamic_cast<const SkinPlatformAdditionalConfig*>(obstacle.AdditionalConfig.get());
}

}  // namespace Varnholt::Common
