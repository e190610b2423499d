#include "App/Client/Statistics/ClientStatisticsManager.h"

#include "App/Common/Logging/EngineLoggerUtils.h"

namespace Varnholt::Client {

using namespace Common;

void ClientStatisticsManager::SetWorld(Engine::World& world) {
  _world = world;
  for (const StatisticElement& change : std::exchange(_delayed, {}))
    IncrementStatistic(change.Type, change.Amount);
}

void ClientStatisticsManager::IncrementStatistic(StatisticType type, int amount) {
  if (_world) {
    PendingChange(type).Amount += amount;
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
  if (const int total = GetStatisticAmount(type)) PendingChange(type).Amount = -total;
}

CS_StatisticChange& ClientStatisticsManager::PendingChange(StatisticType type) {
  std::vector<CS_StatisticChange>& changes = _world->Single<CS_StatisticChange>();
  for (CS_StatisticChange& change : changes) {
    if (change.Type == type) return change;
  }
  return changes.emplace_back(CS_StatisticChange{type, 0});
}

}  // namespace Varnholt::Client
