#pragma once

#include "App/Common/Services/ManagerFactory.h"
#include "Engine/Core/Subscription.h"

namespace Engine {
class World;
}

namespace Varnholt::Client {

// Tells the analytics how far the hero has come.
class ClientTrackAnalyticsManager final : public Common::IManager, public Common::IClientResettableModule {
 public:
  void SetWorld(Engine::World& world);
  void Reset() override { _levelChanges = {}; }

 private:
  Engine::Subscription _levelChanges;
};

}  // namespace Varnholt::Client
