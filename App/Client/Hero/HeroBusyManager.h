#pragma once

#include "App/Common/Bonuses/IHeroBusyManager.h"
#include "App/Common/Services/DiContext.h"
#include "App/Common/Services/ManagerFactory.h"
#include "Engine/Core/Subscription.h"
#include "Engine/Ecs/World.h"

namespace Varnholt::Client {

// Counts the reasons for which the hero cannot defend himself, and marks him with C_IsBusy while there is
// any. Pauses and windows that keep him busy are counted by themselves.
class HeroBusyManager final : public Common::IManager,
                              public Common::IHeroBusyManager,
                              public Common::IClientResettableModule {
 public:
  using Interfaces = Common::Types<Common::IHeroBusyManager>;

  void SetWorld(Engine::World& world);
  void SetBusy(bool isBusy) override;
  // A scene is one reason, however often it says so.
  void SetBusyInScene(bool isBusy);
  void Reset() override;

 private:
  void OnPauseChange(bool isPaused);

  Engine::Ref<Engine::World> _world;
  int _reasons = 0;
  bool _isBusyBecauseOfPause = false;
  bool _isBusyInScene = false;
  Engine::Subscriptions _subscriptions;
};

}  // namespace Varnholt::Client
