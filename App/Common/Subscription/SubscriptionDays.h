#pragma once

#include "Engine/Core/DateTime.h"

namespace Varnholt::Common {

struct C_SubscriptionInfo;

// The last day of the subscription that has begun. All times are local.
Engine::DateTime LastPaidDay(const C_SubscriptionInfo& info, Engine::DateTime now);
// How many days of gifts wait for the player, also after the subscription has ended. None while the clock is
// set back.
int CountSubscriptionDays(const C_SubscriptionInfo& info, Engine::DateTime now);

}  // namespace Varnholt::Common
