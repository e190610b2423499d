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
struct QuestLocator;
struct ResourcesQuestPhaseConfig;
class Problems;

// The main line as it is for one who opens only what quests ask for. A fault is a text, and empty when there
// is none.
class Story {
 public:
  explicit Story(const GameConfig& config);

  // On the planet of its group.
  void Begin(const QuestLocator& locator);
  // What keeps the player from it now; empty when nothing does. Afterwards it is done.
  std::string Do(const IQuestPhaseConfig& phase);
  std::string FaultOf(const FullIdTag& pointer) const;
  void Take(const ItemAmounts& rewards);
  // What stays out of reach for good.
  void CheckEnd(Problems& problems);

 private:
  std::string FaultOf(const MapConfig& map, const LockableConfig& lockable) const;
  std::string FaultOfLand(const MapConfig& map, const LockableConfig& lockable) const;
  std::string FaultOfPrice(const LockableConfig& lockable) const;
  std::string Open(const FullIdTag& tag);
  std::string Fight(const KillsQuestPhaseConfig& kills);
  std::string FaultOf(const ResourcesQuestPhaseConfig& wanted) const;
  std::string FaultOf(const GatherNonRecoverableDepositQuestPhaseConfig& wanted) const;
  void OpenTheRest();

  const GameConfig& _config;
  Reach _reach;
  std::set<std::string> _dialogsOfMaps;
  // Begun by the phases of this quest.
  std::set<std::string> _dialogs;
  std::map<MonsterType, int> _beaten;
  int _level = 1;
  int _experience = 0;
};

}  // namespace Varnholt::Common
