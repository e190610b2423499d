#pragma once

#include <vector>

#include "App/Common/Components/Statistics.h"
#include "App/Common/Messages/Message.h"

namespace Varnholt::Common {

// What the client has counted since its last request.
struct RequestChangeStatisticsNetworkMessage {
  static constexpr Side ReceivedBy = Side::Server;
  static const Engine::Record& Description();
  std::vector<StatisticElement> StatisticElements;
};
// The new totals of the statistics that changed.
struct StatisticsSyncNetworkMessage {
  static constexpr Side ReceivedBy = Side::Client;
  static const Engine::Record& Description();
  std::vector<StatisticElement> StatisticElements;
};

}  // namespace Varnholt::Common
