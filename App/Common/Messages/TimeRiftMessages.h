#pragma once

#include "App/Common/Components/Features.h"
#include "App/Common/Messages/Message.h"

namespace Varnholt::Common {

// The time rift begins the world anew and leaves lasting bonuses.

struct EnableTimeRiftNetworkMessage {
  static constexpr Side ReceivedBy = Side::Client;
  static const Engine::Record& Description();
};
struct RequestTimeRiftBonusUpgradeNetworkMessage {
  static constexpr Side ReceivedBy = Side::Server;
  static const Engine::Record& Description();
  Common::TieredBonusType TieredBonusType = Common::TieredBonusType::TimeRiftHP;
  int RequestedTier = -1;
};
struct TimeRiftSetBonusTierNetworkMessage {
  static constexpr Side ReceivedBy = Side::Client;
  static const Engine::Record& Description();
  Common::TieredBonusType TieredBonusType = Common::TieredBonusType::TimeRiftHP;
  int RequestedTier = -1;
};
struct RequestStartTimeRiftNetworkMessage {
  static constexpr Side ReceivedBy = Side::Server;
  static const Engine::Record& Description();
};
// The new beginning is ready to be loaded.
struct ResponseEndTimeRiftNetworkMessage {
  static constexpr Side ReceivedBy = Side::Client;
  static const Engine::Record& Description();
};

}  // namespace Varnholt::Common
