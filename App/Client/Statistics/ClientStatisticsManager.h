#pragma once

#include <vector>

#include "App/Common/Components/Statistics.h"
#include "App/Common/Services/ManagerFactory.h"
#include "Engine/Ecs/World.h"

namespace Varnholt::Client {

// What the server counts over all maps: ads, payments, deaths. The client knows the totals that the server
// told it last, and collects what is to be added.
class ClientStatisticsManager final : public Common::IManager, public Common::IClientResettableModule {
 public:
  void SetWorld(Engine::World& world);

  // Between two maps the change waits for the next one.
  void IncrementStatistic(Common::StatisticType type, int amount = 1);
  // The server's total, without what is still to be added. -1 between two maps.
  int GetStatisticAmount(Common::StatisticType type) const;
  // Makes the server's total zero.
  void ResetStatisticValue(Common::StatisticType type);

  void Reset() override { _world = nullptr; }

 private:
  Engine::Ref<Engine::World> _world;
  std::vector<Common::StatisticElement> _delayed;
};

}  // namespace Varnholt::Client
