/*
 * Counts gift days by calendar dates, not by hours.
 */
#include "App/Common/Subscription/SubscriptionDays.h"

#include <algorithm>
#include <cmath>

#include "App/Common/Components/Features.h"

namespace Varnholt::Common {

Engine::DateTime LastPaidDay(const C_SubscriptionInfo& info, Engine::DateTime now) {
  return std::min(info.SubscriptionExpireDate, now).Date();
}

int CountSubscriptionDays(const C_SubscriptionInfo& info, Engine::DateTime now) {
  // Rewarded on the 3rd and paid until the 10th, the player has 4 days waiting on the 7th, and 7
  // on the 12th.
  const Engine::TimeSpan due = LastPaidDay(info, now) - info.DailyRewardReceivedLastTimeDate.Date();
  return std::max(0, static_cast<int>(std::lround(due.Days())));
}

}  // namespace Varnholt::Common
