#pragma once

#include <functional>

#include "App/Common/Services/ManagerFactory.h"
#include "Engine/Core/DateTime.h"

namespace Varnholt::Common {
struct OfferConfig;
}

namespace Varnholt::Client {

// Every view of a limited offer buys it here.
class LimitedOfferManager final : public Common::IManager {
 public:
  void BuyOffer(const Common::OfferConfig& offer, std::function<void()> onSuccess,
                std::function<void()> onFailure);
  // In UTC. Unset before the first purchase since the game was started.
  Engine::DateTime LastPurchaseTime() const { return _lastPurchaseTime; }

 private:
  Engine::DateTime _lastPurchaseTime;
};

}  // namespace Varnholt::Client
