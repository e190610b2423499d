#pragma once

#include "App/Common/Services/ManagerFactory.h"
#include "Engine/Core/Subscription.h"
#include "Engine/Ecs/Entity.h"

namespace Engine {
class World;
}

namespace Varnholt::Server {

// Starts offers that wait for a token once the hero has it.
class ServerOffersTokenTriggersManager final : public Common::IManager,
                                               public Common::IServerResettableModule {
 public:
  // Tokens that the hero already has count as well.
  void SetWorld(Engine::World& world);
  void Reset() override { _tokens = {}; }

 private:
  Engine::Subscription _tokens;
};

}  // namespace Varnholt::Server
