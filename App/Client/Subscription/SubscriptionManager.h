#pragma once

#include <optional>
#include <string>

#include "App/Common/Services/ManagerFactory.h"
#include "Engine/Ecs/World.h"
#include "Engine/Services/ProductStore.h"
#include "ThirdPartyIntegration/Analytics/ShopAnalytics.h"

namespace Varnholt::Common {
struct SubscriptionConfig;
}

namespace Varnholt::Client {

// What the client knows of the subscription. Its state is the server's.
class SubscriptionManager final : public Common::IManager, public Common::IClientResettableModule {
 public:
  void SetWorld(Engine::World& world) { _world = world; }
  void Reset() override { _world = nullptr; }

  bool IsSubscriptionActive() const;
  // Whether the player has rewards to claim. Those of the days up to the end of a subscription can be claimed
  // afterwards.
  bool HasReward() const;
  bool CanBeOpenedSubscriptionWindow() const;
  // Whether the hero owns the token for which the HUD has the button, and the game begins with the offer. A
  // club without a product is none.
  bool HasOfferToken() const;

  // Opens the offer without a tap of the player, if the hero owns its token and has a use for it.
  void TryShowOffer(Common::SubscriptionWindowOpenType from);
  void BuySubscription(Common::SubscriptionWindowOpenType from);

  // None when the store knows of no subscription, or cannot tell.
  std::optional<Engine::SubscriptionRecord> AskStore() const;
  // Tells the server what the store says.
  void SendDataForSync() const;

 private:
  const Common::SubscriptionConfig& Config() const;
  void TellAnalytics(Common::SubscriptionWindowOpenType from,
                     const std::optional<std::string>& failure) const;

  Engine::Ref<Engine::World> _world;
};

}  // namespace Varnholt::Client
