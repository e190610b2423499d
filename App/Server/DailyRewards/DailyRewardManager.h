#pragma once

#include "App/Common/Services/ManagerFactory.h"

namespace Varnholt::Server {

// What the calendar remembers for as long as the game runs.
class DailyRewardManager final : public Common::IManager {
 public:
  // What is left of a full cycle comes with the start, and not when the hero comes to another map.
  bool IsDailyChecked = false;
};

}  // namespace Varnholt::Server
