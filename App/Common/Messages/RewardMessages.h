#pragma once

#include <string>
#include <vector>

#include "App/Common/Messages/Message.h"
#include "Engine/Core/DateTime.h"

namespace Varnholt::Common {

// The reward that comes with time.
struct TimerRewardClaimRequestNetworkMessage {
  static constexpr Side ReceivedBy = Side::Server;
  static const Engine::Record& Description();
};
// Nobody sends it: the reward's view looks at the clock.
// Nobody hears it, for the same reason.
struct TimerRewardIsReadyNetworkMessage {
  static constexpr Side ReceivedBy = Side::Client;
  static const Engine::Record& Description();
  int TimerRewardIdx = Unset;
};
struct TimerRewardUpdateDataNetworkMessage {
  static constexpr Side ReceivedBy = Side::Client;
  static const Engine::Record& Description();
  // When the reward can be claimed.
  Engine::DateTime TargetTime;
  int CurrentRewardIndex = Unset;
};

// The calendar of daily rewards.
struct EnableDailyRewardNetworkMessage {
  static constexpr Side ReceivedBy = Side::Client;
  static const Engine::Record& Description();
};
struct UpdateDailyRewardNetworkMessage {
  static constexpr Side ReceivedBy = Side::Client;
  static const Engine::Record& Description();
  // Unique rewards that were collected in any cycle.
  std::vector<std::string> UniqueFreeCollectedRewardIds;
  std::vector<std::string> UniquePaidCollectedRewardIds;
  // Rewards that were collected in this cycle.
  std::vector<std::string> CollectedRewardIds;
  int CurrentCycleDay = Unset;
  bool IsCurrentCyclePurchased = false;
};
struct DayRewardCollectRequestNetworkMessage {
  static constexpr Side ReceivedBy = Side::Server;
  static const Engine::Record& Description();
  std::string RewardId;
};
// The rewards that were granted, maybe none.
struct DayRewardsCollectedNetworkMessage {
  static constexpr Side ReceivedBy = Side::Client;
  static const Engine::Record& Description();
  std::vector<std::string> RewardIds;
};
struct DailyRewardGoldenPassPurchasedNetworkMessage {
  static constexpr Side ReceivedBy = Side::Client;
  static const Engine::Record& Description();
};
// For developers: the next day begins.
struct DailyRewardPromoteDayNetworkMessage {
  static constexpr Side ReceivedBy = Side::Server;
  static const Engine::Record& Description();
  bool NeedUpdate = false;
};

}  // namespace Varnholt::Common
