#pragma once

#include <glm/vec3.hpp>
#include <map>
#include <string>
#include <vector>

#include "Configs/Items/FullIdTag.h"
#include "Configs/Scenarios/ScenarioConfig.h"

namespace Varnholt::Common {

DESCRIBED_ENUM(MapType, Default = 0, Raid = 1);

// Rules that are different on a map.
DESCRIBED_ENUM(MapBehaviorModifierType, None = 0, WithoutRespawnMonsters = 1,
               HeroHealthRecoverOnlyWithBonus = 2, WithoutMainQuests = 3);

struct MapProperties {
  static const Engine::Record& Description();

  Common::MapType MapType = Common::MapType::Default;
  int Version = 0;
  // Where the hero stands unless he arrives somewhere else.
  FullIdTag SpawnPoint{.ObjectType = ObjectType::SpawnPoint};

  // What is played whenever the hero comes from another planet, and at every other start on this map.
  ScenarioRef ChangedPlanetScenario;
  ScenarioRef DefaultStartPlanetScenario;
  // The hero comes by landing module. Its template follows the scenario above, with the places below.
  bool IsNeedLandingModule = false;
  ScenarioRef ChangedPlanetTemplateScenario;
  ScenarioRef StartOnPlanetTemplateScenario;
  FullIdTag LandingModuleTagId{.ObjectType = ObjectType::Obstacle};
  glm::vec3 HeroFromPosition{0};
  // Degrees.
  glm::vec3 HeroFromRotation{0};
  glm::vec3 HeroToPosition{0};
  float HeroToAccuracy = 0;

  // Where quests point whose target lies elsewhere: by the target's map, on another planet, or else.
  std::map<std::string, FullIdTag> OtherLocationPoints;
  FullIdTag OtherPlanetPoint{.ObjectType = ObjectType::QuestPointer};
  FullIdTag MainLocationPoint{.ObjectType = ObjectType::QuestPointer};

  std::vector<MapBehaviorModifierType> MapBehaviorModifiers;

  bool HasMapModifier(MapBehaviorModifierType type) const;
};

}  // namespace Varnholt::Common
