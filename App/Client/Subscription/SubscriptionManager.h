#pragma once

#include "App/Common/Services/ManagerFactory.h"
#include "Engine/Ecs/World.h"
#include "ThirdPartyIntegration/Analytics/ShopAnalytics.h"

namespace Varnholt::Client {

// What the client knows of the subscription. Its state is the server's.
class SubscriptionManager final : public Common::IManager, public Common::IClientResettableModule {
 public:
  void SetWorld(Engine::World& world) { _world = world; }
  void Reset() override { _world = nullptr; }

  bool IsSubscriptionActive() const;
  // Days up to the end of a subscription can be claimed afterwards.
  bool HasReward() const;
  bool CanBeOpenedSubscriptionWindow() const;
  // The button is there, and the game begins with the offer, for those who own its token.
  bool HasOfferToken() const;

  // Opens the offer, except for those who have no use for it.
  void TryShowOffer(Common::SubscriptionWindowOpenType from);

 private:
  Engine::Ref<Engine::World> _world;
};

}  // namespace Varnholt::Client
