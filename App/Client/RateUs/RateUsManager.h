#pragma once

#include "App/Common/Services/ManagerFactory.h"
#include "Engine/Core/Subscription.h"
#include "Engine/Ecs/World.h"

namespace Varnholt::Client {

// Asks for a rating at good moments, until the player has given one.
class RateUsManager final : public Common::IManager, public Common::IClientResettableModule {
 public:
  void SetWorld(Engine::World& world);
  void Reset() override;

  // Does nothing once the player has rated the game.
  void Ask();

 private:
  Engine::Ref<Engine::World> _world;
  Engine::Subscriptions _triggers;
};

}  // namespace Varnholt::Client
