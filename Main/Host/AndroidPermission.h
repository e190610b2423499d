#pragma once

#include "Engine/Services/Notifications.h"

namespace Varnholt {

// What Android's answer means. After a first denial the game may explain itself and ask again; after "never
// again" it no longer may. A question that was only dismissed changes nothing.
constexpr Engine::NotificationPermission ReadAndroidPermission(bool isAllowed, bool couldExplainBefore,
                                                               bool canExplainNow) {
  using enum Engine::NotificationPermission;
  if (isAllowed) return Allowed;
  return couldExplainBefore && !canExplainNow ? DeniedDontAskAgain : Denied;
}

}  // namespace Varnholt
