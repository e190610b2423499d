#pragma once

#include "App/Common/Messages/Message.h"
#include "Engine/Core/DateTime.h"

namespace Varnholt::Common {

// The store knows whether the player has subscribed. The server asks for it, and answers with what follows.
struct SubscriptionSynchronizeDataRequestedNetworkMessage {
  static constexpr Side ReceivedBy = Side::Client;
  static const Engine::Record& Description();
};
struct SubscriptionIAPDataNetworkMessage {
  static constexpr Side ReceivedBy = Side::Server;
  static const Engine::Record& Description();
  // The store could not tell whether the player has subscribed.
  bool IsLocalCheck = false;
  bool IsSubscribed = false;
  // Both times are local.
  Engine::DateTime SubscriptionPurchaseDate;
  Engine::DateTime SubscriptionExpireDate;
};
struct SubscriptionServerDataNetworkMessage {
  static constexpr Side ReceivedBy = Side::Client;
  static const Engine::Record& Description();
  bool IsSubscribed = false;
  bool FirstTimeBonusApplied = false;
  Engine::DateTime SubscriptionExpireDate;
  Engine::DateTime DailyRewardReceivedLastTimeDate;
};

struct RequestCollectSubscriptionDayRewardsNetworkMessage {
  static constexpr Side ReceivedBy = Side::Server;
  static const Engine::Record& Description();
};
struct SubscriptionDayRewardsCollectedNetworkMessage {
  static constexpr Side ReceivedBy = Side::Client;
  static const Engine::Record& Description();
  int Days = Unset;
  Engine::DateTime DailyRewardReceivedLastTimeDate;
};
// How often the window has been shown.
struct SetSubscriptionShowCounterNetworkMessage {
  static constexpr Side ReceivedBy = Side::Server;
  static const Engine::Record& Description();
  int ShowCount = -1;
};

}  // namespace Varnholt::Common
