#pragma once

#include <map>
#include <set>
#include <string>

#include "Configs/Checks/Reach.h"
#include "Configs/Items/ItemAmountSerializable.h"

namespace Varnholt::Common {

struct GameConfig;
struct GatherNonRecoverableDepositQuestPhaseConfig;
struct IQuestPhaseConfig;
struct KillsQuestPhaseConfig;
struct QuestConfigBase;
struct QuestLocator;
struct ResourcesQuestPhaseConfig;
struct SceneResult;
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
  void Take(const ItemAmounts& rewards);
  // What stays out of reach for good.
  void CheckEnd(Problems& problems);

 private:
  void WatchScenesOfMaps();
  void Watch(const ScenarioConfig& scene, std::set<std::string>& dialogs);
  void Note(const SceneResult& result);
  // With all that the phase does by itself.
  void Begin(const IQuestPhaseConfig& phase);
  std::string DoInAnyOrder(const std::vector<QuestConfigBase>& quests);
  std::string FaultOf(const MapConfig& map, const LockableConfig& lockable) const;
  std::string FaultOfLand(const MapConfig& map, const LockableConfig& lockable) const;
  std::string FaultOfPrice(const LockableConfig& lockable) const;
  std::string FaultOfTokens(const LockableConfig& lockable) const;
  std::string Open(const FullIdTag& tag);
  std::string Fight(const KillsQuestPhaseConfig& kills);
  std::string FaultOf(const ResourcesQuestPhaseConfig& wanted) const;
  std::string FaultOf(const GatherNonRecoverableDepositQuestPhaseConfig& wanted) const;
  std::string FaultOf(const WaitingMinDistanceToObjectQuestPhaseConfig& visit) const;
  void OpenTheRest();

  const GameConfig& _config;
  Reach _reach;
  // Tokens that only quests give, and none has given yet.
  std::set<std::string> _tokensAhead;
  // Dialogues that buttons, doors and arrivals on a map begin.
  std::set<std::string> _dialogsOfMaps;
  // Dialogues that the phases of this quest have begun.
  std::set<std::string> _dialogs;
  std::map<MonsterType, int> _beaten;
  int _level = 1;
  int _experience = 0;
};

}  // namespace Varnholt::Common
