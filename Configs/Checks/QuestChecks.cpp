#include "Configs/Checks/QuestChecks.h"

#include <algorithm>
#include <set>

#include "Configs/Checks/Problems.h"
#include "Configs/Checks/Story.h"
#include "Configs/GameConfig.h"
#include "Configs/Quests/QuestPhaseConfigs.h"
#include "Configs/Quests/QuestPointers.h"
#include "Engine/Records/NearestNames.h"

namespace Varnholt::Common {
namespace {

// Only a talk that the quest waits for is shown again to a player who left in the middle of it.
void CheckTalks(const QuestConfigBase& quest, const std::string& place, Problems& problems) {
  const auto waitsFor = [](const std::shared_ptr<IQuestPhaseConfig>& phase, const std::string& dialog) {
    const auto* const wait = dynamic_cast<const WaitingFinishDialogQuestPhaseConfig*>(phase.get());
    return wait && wait->DialogId == dialog;
  };
  for (auto phase = quest.Phases.begin(); phase != quest.Phases.end(); ++phase) {
    const auto* const talk = dynamic_cast<const ShowDialogQuestPhaseConfig*>(phase->get());
    if (talk && (phase + 1 == quest.Phases.end() || !waitsFor(phase[1], talk->DialogId)))
      problems.Add(place, "ShowDialog {0} needs a WaitingFinishDialog {0} behind it", talk->DialogId);
    if (const auto* const several = dynamic_cast<const ParallelSubQuestPhaseConfig*>(phase->get())) {
      for (const QuestConfigBase& part : several->Quests) CheckTalks(part, place, problems);
    }
  }
}

void CheckPlanets(const GameConfig& config, Problems& problems) {
  const std::vector<PlanetConfig>& planets = config.PlanetsConfig.Planets;
  const std::vector<QuestGroupConfig>& groups = config.QuestTreeConfig.QuestLines[0].QuestGroups;
  std::vector<std::string> names;
  for (const PlanetConfig& planet : planets) names.push_back(planet.Id);
  for (const QuestGroupConfig& group : groups) {
    const std::string& name = group.EventOrPlanetName;
    if (!name.empty() && !std::ranges::count(names, name))
      problems.Add("QuestTreeConfig: " + group.Name, "EventOrPlanetName: there is no planet {}{}", name,
                   Engine::TellNearestNames(name, names));
  }
  if (groups.empty()) return;
  // The hero's first planet is the first in the list, and he has no rocket yet.
  const PlanetConfig* const first = config.PlanetsConfig.GetPlanetById(groups[0].EventOrPlanetName);
  if (first && first != planets.data())
    problems.Add("QuestTreeConfig: " + groups[0].Name, "players begin on {}, so its quests come first",
                 planets[0].Id);
}

// The property of the map that tells where the way to the other one begins.
std::string_view NameOfWay(const PlanetsConfig& planets, const MapConfig& map, const std::string& target) {
  const PlanetConfig* const planet = planets.GetPlanetByMap(map.Id);
  if (!planet || planet->MainLocation != map.Id) return "MainLocationPoint";
  return planets.GetPlanetByMap(target) == planet ? "OtherLocationPoints" : "OtherPlanetPoint";
}

// Wherever the hero is, an arrow leads him on, also to what is left when the rest is done. Each map is named
// once.
void CheckArrows(const GameConfig& config, const QuestConfig& quest, std::set<std::string>& lost,
                 Problems& problems) {
  for (const FullIdTag& goal : quest.Pointers) {
    const std::string& target = goal.MapId;
    for (const std::shared_ptr<MapConfig>& map : config.MapConfigs) {
      if (map->Id == target || map->MapProperties.HasMapModifier(MapBehaviorModifierType::WithoutMainQuests))
        continue;
      const auto hasPoint = [&](const FullIdTag& pointer) {
        return map->GetMapPointConfigForQuestPointerByFullId(pointer) != nullptr;
      };
      const PlanetConfig* const planet = config.PlanetsConfig.GetPlanetByMap(map->Id);
      if (std::ranges::none_of(FindQuestPointers({goal}, *map, planet), hasPoint) &&
          lost.insert(map->Id).second)
        problems.Add("maps/" + map->Id,
                     "no arrow leads from here to {}: MapProperties.{} must name a MapPoint", target,
                     NameOfWay(config.PlanetsConfig, *map, target));
    }
  }
}

void PlayStory(const GameConfig& config, const TileRegistry& tiles, Problems& problems) {
  if (config.QuestTreeConfig.QuestLines.empty()) return;
  CheckPlanets(config, problems);
  Story story(config, tiles);
  std::set<std::string> keys, lost;
  QuestLocator locator{.LineIdx = 0, .GroupIdx = 0, .BlockIdx = 0};
  while (const QuestConfig* const quest = config.QuestTreeConfig.GetNextQuest(locator)) {
    const std::string place = fmt::format("QuestTreeConfig: {}", quest->DescriptionKey);
    if (!quest->DescriptionKey.empty() && !keys.insert(quest->DescriptionKey).second)
      problems.Add(place, "another quest has this DescriptionKey, by which saves know it");
    story.Begin(locator);
    for (const FullIdTag& pointer : quest->Pointers) {
      if (const std::string fault = story.FaultOf(pointer); !fault.empty())
        problems.Add(place, "it points at {}, but {}", pointer.ToString(), fault);
    }
    CheckArrows(config, *quest, lost, problems);
    CheckTalks(*quest, place, problems);
    for (const auto& phase : quest->Phases) {
      if (const std::string fault = story.Do(*phase); !fault.empty())
        problems.Add(place, "it cannot be done when it begins: {}", fault);
    }
    if (const std::string fault = story.FaultOfNewMaps(); !fault.empty()) problems.Add(place, "{}", fault);
    story.Take(quest->Rewards);
  }
  story.CheckEnd(problems);
}

}  // namespace

void CheckStory(const GameConfig& config, const TileRegistry& tiles, Problems& problems) {
  // A type that is missing ends the walk through the story.
  problems.Try("QuestTreeConfig", [&] { PlayStory(config, tiles, problems); });
}

}  // namespace Varnholt::Common
