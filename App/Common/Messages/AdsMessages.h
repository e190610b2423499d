#pragma once

#include "App/Common/Messages/Message.h"
#include "Engine/Core/DateTime.h"

namespace Varnholt::Common {

// Rewarded ads have a limit that is restored with time; interstitials follow the time played.

struct CurrentAdsLimitDecrementRequestNetworkMessage {
  static constexpr Side ReceivedBy = Side::Server;
  static const Engine::Record& Description();
};
struct UpdateAvailableAdsCountNetworkMessage {
  static constexpr Side ReceivedBy = Side::Client;
  static const Engine::Record& Description();
  int AvailableAdsCount = Unset;
};
struct UpdateAdsLimitRestoreTimerStartNetworkMessage {
  static constexpr Side ReceivedBy = Side::Client;
  static const Engine::Record& Description();
  // UTC.
  Engine::DateTime AdsLimitRestoreTimerStart;
};
struct InterstitialTimeDataSyncNetworkMessage {
  static constexpr Side ReceivedBy = Side::Server;
  static const Engine::Record& Description();
  int DayPlayTimeInMinutes = Unset;
  // Local.
  Engine::DateTime CurrentDate;
};

}  // namespace Varnholt::Common
