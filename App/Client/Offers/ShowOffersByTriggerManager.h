#pragma once

#include "App/Common/Services/ManagerFactory.h"
#include "Engine/Core/Subscription.h"

namespace Engine {
class World;
}

namespace Varnholt::Client {

// Some offers are shown after a certain number of ads that came by themselves.
class ShowOffersByTriggerManager final : public Common::IManager, public Common::IClientResettableModule {
 public:
  void SetWorld(Engine::World& world);
  void Reset() override { _ads = {}; }

 private:
  Engine::Subscription _ads;
};

}  // namespace Varnholt::Client
