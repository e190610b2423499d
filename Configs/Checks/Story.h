#pragma once

#include <map>
#include <set>
#include <string>

#include "Configs/Checks/Explorer.h"
#include "Configs/Items/ItemAmountSerializable.h"

namespace Varnholt::Common {

struct GameConfig;
struct GatherNonRecoverableDepositQuestPhaseConfig;
struct IQuestPhaseConfig;
struct KillsQuestPhaseConfig;
struct PlanetConfig;
struct QuestConfigBase;
struct QuestLocator;
struct ResourcesQuestPhaseConfig;
struct SceneResult;
struct WaitingInteractionWithObjectQuestPhaseConfig;
struct WaitingMinDistanceToObjectQuestPhaseConfig;
class Problems;

// The main line as it is for one who opens only what quests ask for. A fault is a text, and empty when there
// is none.
class Story {
 public:
  Story(const GameConfig& config, const TileRegistry& tiles);

  // Begins a quest on the planet of its group.
  void Begin(const QuestLocator& locator);
  // What keeps the player from this phase now; empty when nothing does. Afterwards the phase counts as done.
  std::string Do(const IQuestPhaseConfig& phase);
  std::string FaultOf(const FullIdTag& pointer) const;
  // Whether the hero gets away again from the maps to which the quest has led him.
  std::string FaultOfNewMaps();
  void Take(const ItemAmounts& rewards);
  // What stays out of reach for good.
  void CheckEnd(Problems& problems);

 private:
  void Arrive(const PlanetConfig& planet);
  // Lets the player do what else has become possible.
  void Explore();
  // Remembers what is taken off the map, unless that is open by then. The source is the thing that begins the
  // scene, and none for a quest.
  void Miss(const ScenarioConfig& scene, const FullIdTag& source);
  void Miss(const SceneResult& result, const FullIdTag& source);
  // With all that the phase does by itself.
  std::string Begin(const IQuestPhaseConfig& phase);
  std::string Begin(const ScenarioConfig& scene);
  // Whether the next phase begins before the player could do anything else.
  bool IsPassedAtOnce(const IQuestPhaseConfig& phase) const;
  std::string DoInAnyOrder(const std::vector<QuestConfigBase>& quests);
  std::string FaultOf(const MapConfig& map, const LockableConfig& lockable) const;
  std::string Open(const FullIdTag& tag);
  std::string Fight(const KillsQuestPhaseConfig& kills);
  std::string FaultOf(const ResourcesQuestPhaseConfig& wanted) const;
  std::string FaultOf(const GatherNonRecoverableDepositQuestPhaseConfig& wanted) const;
  std::string FaultOf(const WaitingInteractionWithObjectQuestPhaseConfig& use) const;
  std::string FaultOf(const WaitingMinDistanceToObjectQuestPhaseConfig& visit) const;
  std::string FaultOfWords(const std::string& dialog) const;
  const Reach& ByQuests() const { return _explorer.ReachedByQuests(); }

  const GameConfig& _config;
  Explorer _explorer;
  std::set<std::string> _planets;
  // Maps to which quests have led.
  std::set<std::string> _known;
  // What can no longer be opened.
  std::set<FullIdTag> _gone;
  // Dialogues that the phases of this quest have begun.
  std::set<std::string> _dialogs;
  std::map<MonsterType, int> _beaten;
  int _level = 1;
  int _experience = 0;
};

}  // namespace Varnholt::Common
