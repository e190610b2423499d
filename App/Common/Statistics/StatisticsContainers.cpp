/*
 * Creates one entity that collects changes, which S_StatisticChangesCleanUp clears, and one that
 * keeps the totals.
 */
#include "App/Common/Statistics/StatisticsContainers.h"

#include "App/Common/Components/Statistics.h"
#include "Engine/Ecs/World.h"

namespace Varnholt::Common {

void CreateStatisticsContainers(Engine::World& world) {
  const Engine::Entity changes = world.Create("Statistic Changes Container");
  world.Add<C_StatisticChangesContainerTag>(changes);
  world.Add<CS_StatisticChange>(changes);

  const Engine::Entity totals = world.Create("Statistic Container");
  world.Add<C_StatisticsContainerTag>(totals);
  world.Add<CS_Statistic>(totals);
  world.Add<C_StatisticChangedTag>(totals);
  // The tag stays on the entity but is off, since no total has changed yet.
  world.Enable<C_StatisticChangedTag>(totals, false);
}

}  // namespace Varnholt::Common
