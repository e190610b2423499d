/*
 * Collects changes to the counted amounts and reads back the totals. Increments go into the
 * world's CS_StatisticChange, or wait in _delayed while no world is set. Totals are read from
 * CS_Statistic alone, so an increment doesn't show in them at once.
 */
#include "App/Client/Statistics/ClientStatisticsManager.h"

#include "App/Common/Statistics/StatisticsContainers.h"
#include "Vocabulary/EngineLoggerUtils.h"

namespace Varnholt::Client {

using namespace Common;

void ClientStatisticsManager::SetWorld(Engine::World& world) {
  // Must come before the loop: without a world, IncrementStatistic would put each waiting change
  // back into _delayed.
  _world = world;
  for (const StatisticElement& change : std::exchange(_delayed, {}))
    IncrementStatistic(change.Type, change.Amount);
}

void ClientStatisticsManager::IncrementStatistic(StatisticType type, int amount) {
  if (_world) {
    AmountOf(_world->Single<CS_StatisticChange>(), type) += amount;
  } else {
    _delayed.push_back({type, amount});
  }
}

int ClientStatisticsManager::GetStatisticAmount(StatisticType type) const {
  if (!_world) {
    EngineLoggerUtils::Error("Client Statistics Manager", "Statistics Container Entity Is Null");
    return -1;
  }
  int amount = 0;
  for (const CS_Statistic& total : _world->Single<CS_Statistic>()) {
    if (total.Type == type) amount += total.Amount;
  }
  return amount;
}

void ClientStatisticsManager::ResetStatisticValue(StatisticType type) {
  if (!_world) return;
  if (const int total = GetStatisticAmount(type)) {
    // With a total of 7 the change becomes -7. It is assigned, not added, so it replaces what was
    // already collected for this type.
    AmountOf(_world->Single<CS_StatisticChange>(), type) = -total;
  }
}

}  // namespace Varnholt::Client
