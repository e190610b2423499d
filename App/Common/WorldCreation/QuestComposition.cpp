#include "App/Common/Components/Features.h"
#include "App/Common/Components/Quests.h"
#include "App/Common/Quests/PlanetProgress.h"
#include "App/Common/Quests/QuestUtils.h"
#include "App/Common/Saves/GameSerializable.h"
#include "App/Common/WorldCreation/CompositionSteps.h"
#include "App/Common/WorldCreation/EntityBuilder.h"
#include "App/Common/WorldCreation/MapEntityGeneratorParameters.h"
#include "Configs/GameConfig.h"
#include "Configs/Lookup.h"
#include "Vocabulary/EngineLoggerUtils.h"

namespace Varnholt::Common {
namespace {

// Gives the place of the quest in the tree.
QuestLocator CompositeActiveQuest(const MapEntityGeneratorParameters& parameters) {
  const GameSerializable& save = parameters.GameSerializable;
  const QuestTreeConfig& tree = parameters.GameConfig.QuestTreeConfig;
  const QuestSerializable* const saved = save.ActiveQuest ? &*save.ActiveQuest : nullptr;
  QuestLocator locator = ResolveQuestLocator(tree, saved ? saved->QuestLocator : QuestLocatorSerializable());
  const QuestConfig* const config = tree.GetQuestConfig(locator);
  if (!config) {
    EngineLoggerUtils::Error("QuestComposite", "There is no quest to begin with");
    return QuestLocator::ZeroLocator();
  }
  locator.GlobalIdxForAnalytics =
      GetQuestIdForAnalytics(save.TimeRiftSerializable.RestartAmount, locator.GlobalIdx);
  const Engine::Entity quest =
      CreateQuestEntity(parameters.World, "ActiveQuest", *config, locator, save, saved);
  parameters.World.Add<C_ActiveQuestTag>(quest);
  parameters.World.Add<C_DoneQuests>(quest,
                                     saved ? C_DoneQuests{saved->Done, saved->Interrupted} : C_DoneQuests());
  return locator;
}

void CompositePlanets(const MapEntityGeneratorParameters& parameters, QuestLocator active) {
  const PlanetsConfig& planets = parameters.GameConfig.PlanetsConfig;
  const QuestLineConfig* const line =
      parameters.GameConfig.QuestTreeConfig.GetLine(QuestTreeConfig::MainLine);
  if (!line) {
    return EngineLoggerUtils::Error("QuestComposite", "Quest line[{}] was not fount in questTree",
                                    QuestTreeConfig::MainLine);
  }
  const std::optional<QuestSerializable>& saved = parameters.GameSerializable.ActiveQuest;
  const std::vector<std::string> done = saved ? saved->Done : std::vector<std::string>();
  // Only the last quest stays collected.
  if (saved && saved->State == QuestState::Collected) ++active.QuestIdx;
  const PlanetConfig* const current = planets.GetPlanetByMap(parameters.MapConfig.Id);
  for (const PlanetConfig& config : planets.Planets) {
    EntityBuilder planet(parameters.World, fmt::format("Planet_{}_{}", config.Index, config.Id));
    C_PlanetProgress progress = MeasurePlanetProgress(config, *line, active, done);
    // Wherever the hero stands, he has arrived.
    progress.IsActive |= &config == current;
    planet.Add(C_PlanetTag{}, C_PlanetConfig{&config}, progress);
    planet.AddSwitched(C_CurrentPlanetTag{}, &config == current);
  }
}

void CompositeTutorials(const MapEntityGeneratorParameters& parameters) {
  for (const TutorialType type :
       {TutorialType::OpenGearChest, TutorialType::ApplyGear, TutorialType::UseWorkshop}) {
    const TutorialSerializable* const saved =
        FindFirst(parameters.GameSerializable.TutorialSerializables, &TutorialSerializable::TutorialId, type);
    EntityBuilder tutorial(parameters.World, fmt::format("Tutorial {}", Engine::EnumName(type)));
    tutorial.AddObjectId(saved ? saved->ObjectId : Engine::ObjectId());
    tutorial.Add(saved ? C_TutorialState{saved->Phase, saved->IsComplete, type, saved->Data}
                       : C_TutorialState{.TutorialId = type});
  }
}

}  // namespace

void CompositeQuests(const MapEntityGeneratorParameters& parameters) {
  EntityBuilder tree(parameters.World, "QuestTree");
  tree.Add(C_QuestTreeTag{}, C_QuestTreeConfig{&parameters.GameConfig.QuestTreeConfig});
  CompositePlanets(parameters, CompositeActiveQuest(parameters));
  CompositeTutorials(parameters);
}

}  // namespace Varnholt::Common
