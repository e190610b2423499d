#pragma once

#include "App/Client/Windows/WindowBase.h"

namespace Varnholt::Client {

// Sells the golden pass of the calendar.
class DailyRewardPurchasePopUp final : public WindowBase {
 public:
  static const Engine::Record& Description();
};

}  // namespace Varnholt::Client
