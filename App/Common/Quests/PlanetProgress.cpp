#include "App/Common/Quests/PlanetProgress.h"

#include "App/Common/Quests/QuestUtils.h"
#include "Configs/Planets/PlanetsConfig.h"
#include "Configs/Quests/QuestTreeConfig.h"

namespace Varnholt::Common {

C_PlanetProgress MeasurePlanetProgress(const PlanetConfig& planet, const QuestLineConfig& mainLine,
                                       const QuestLocator& active) {
  C_PlanetProgress progress;
  for (int i = 0; i < static_cast<int>(mainLine.QuestGroups.size()); ++i) {
    const QuestGroupConfig& group = mainLine.QuestGroups[i];
    if (group.EventOrPlanetName != planet.Id) continue;
    const auto [total, completed] = CalculateActiveQuestGroup(group, active);
    progress.QuestsAmount += total;
    progress.CurrentProgressAmount += i < active.GroupIdx ? total : i == active.GroupIdx ? completed : 0;
    progress.IsActive |= active.GroupIdx >= i;
  }
  if (progress.QuestsAmount > 0)
    progress.CurrentProgress = planet.ProgressCoeff * static_cast<float>(progress.CurrentProgressAmount) /
                               static_cast<float>(progress.QuestsAmount);
  return progress;
}

}  // namespace Varnholt::Common
