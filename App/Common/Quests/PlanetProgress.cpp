#include "App/Common/Quests/PlanetProgress.h"

#include "App/Common/Quests/QuestUtils.h"
#include "Configs/Planets/PlanetsConfig.h"
#include "Configs/Quests/QuestTreeConfig.h"

namespace Varnholt::Common {

namespace {

int CountQuests(const QuestGroupConfig& group, const std::vector<std::string>& keys) {
  int count = 0;
  for (const QuestBlockConfig& block : group.QuestBlocks)
    for (const QuestConfig& quest : block.Quests) count += std::ranges::count(keys, quest.DescriptionKey) > 0;
  return count;
}

}  // namespace

C_PlanetProgress MeasurePlanetProgress(const PlanetConfig& planet, const QuestLineConfig& mainLine,
                                       const QuestLocator& active, const std::vector<std::string>& done) {
  C_PlanetProgress progress;
  for (int i = 0; i < static_cast<int>(mainLine.QuestGroups.size()); ++i) {
    const QuestGroupConfig& group = mainLine.QuestGroups[i];
    if (group.EventOrPlanetName != planet.Id) continue;
    const auto [total, completed] = CalculateActiveQuestGroup(group, active);
    const int amount = i < active.GroupIdx    ? total
                       : i == active.GroupIdx ? completed
                                              : CountQuests(group, done);
    progress.QuestsAmount += total;
    progress.CurrentProgressAmount += amount;
    progress.IsActive |= active.GroupIdx >= i || amount > 0;
  }
  if (progress.QuestsAmount > 0)
    progress.CurrentProgress = planet.ProgressCoeff * static_cast<float>(progress.CurrentProgressAmount) /
                               static_cast<float>(progress.QuestsAmount);
  return progress;
}

}  // namespace Varnholt::Common
