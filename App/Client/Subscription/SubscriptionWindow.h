#pragma once

#include "App/Client/Windows/WindowBase.h"
#include "ThirdPartyIntegration/Analytics/ShopAnalytics.h"

namespace Varnholt::Client {

struct SubscriptionWindowData {
  Common::SubscriptionWindowOpenType OpenType = Common::SubscriptionWindowOpenType::None;
};

// Offers the subscription.
class SubscriptionWindow final : public WindowWith<SubscriptionWindowData> {
 public:
  static const Engine::Record& Description();

  bool KeepsHeroBusy() const override { return true; }
};

}  // namespace Varnholt::Client
