#include "App/Server/ContentChanges/LostQuest.h"

#include <algorithm>

#include "App/Server/ContentChanges/Past.h"
#include "App/Server/Quests/QuestRules.h"
#include "Configs/GameConfig.h"
#include "Configs/Quests/QuestPhaseConfigs.h"

namespace Varnholt::Server {

using namespace Common;

namespace {

// What the quest asks to open.
std::vector<FullIdTag> FindLockables(const QuestConfig& quest) {
  std::vector<const IQuestPhaseConfig*> phases;
  AddPhases(phases, quest.Phases, quest.Phases.size());
  std::vector<FullIdTag> lockables;
  for (const IQuestPhaseConfig* const phase : phases) {
    if (const FullIdTag* const lockable = phase->ToOpen()) lockables.push_back(*lockable);
  }
  return lockables;
}

}  // namespace

std::vector<std::string> FindQuestsBehind(StorageManager& storage, const GameConfig& config) {
  std::vector<std::string> behind;
  // Quests that open nothing are behind him if the next one that does is.
  std::vector<std::string> untold;
  QuestLocator place{.LineIdx = 0, .GroupIdx = 0, .BlockIdx = 0};
  while (const QuestConfig* const quest = config.QuestTreeConfig.GetNextQuest(place)) {
    untold.push_back(quest->DescriptionKey);
    const std::vector<FullIdTag> lockables = FindLockables(*quest);
    if (lockables.empty()) continue;
    const auto isOpen = [&](const FullIdTag& lockable) { return HasOpened(storage, config, lockable); };
    if (std::ranges::all_of(lockables, isOpen)) behind.insert(behind.end(), untold.begin(), untold.end());
    untold.clear();
  }
  return behind;
}

}  // namespace Varnholt::Server
