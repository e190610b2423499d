#pragma once

#include <map>
#include <optional>
#include <set>
#include <string>

#include "Main/Play/Worker.h"
#include "Vocabulary/QuestLocator.h"

namespace Varnholt {

namespace Common {
struct IQuestPhaseConfig;
struct QuestConfigBase;
}  // namespace Common

std::string NameOfQuest(Engine::World& world);
bool HasDoneAllQuests(Engine::World& world);

// A player who does only what his quest tells him, and then takes the reward. So a script finds out whether
// the quests lead through a map.
class QuestErrand {
 public:
  // Called once a frame; gives whether the next quest is there, or none is left.
  bool Do(Worker& worker);

 private:
  // These give whether nothing more can be done for the quest.
  bool DoPhases(Worker& worker, const Common::QuestConfigBase& quest);
  bool DoPhase(Worker& worker, const Common::IQuestPhaseConfig& phase);

  std::optional<Common::QuestLocator> _quest;
  // How much the hero has to own until it is enough.
  std::map<const Common::IQuestPhaseConfig*, int> _goals;
  // Phases that the player need not think of again.
  std::set<const Common::IQuestPhaseConfig*> _done;
};

}  // namespace Varnholt
