#pragma once

#include "App/Client/Windows/WindowBase.h"

namespace Varnholt::Client {

// The rewards of each day of a subscription, to be claimed here.
class SubscriptionDailyRewardPopup final : public WindowBase {
 public:
  static const Engine::Record& Description();

  bool KeepsHeroBusy() const override { return true; }
};

}  // namespace Varnholt::Client
