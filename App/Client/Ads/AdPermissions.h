#pragma once

#include <vector>

#include "App/Common/Services/ManagerFactory.h"
#include "Engine/Core/Subscription.h"
#include "Engine/Ecs/World.h"

namespace Varnholt::Common {
class Inventory;
}

namespace Varnholt::Client {

// Whether banners, and ads that come by themselves, may be shown. Each kind begins with a token that the hero
// gets on his way. None is shown to those who subscribe, or who once paid for a game without ads.
class AdPermissions final : public Common::IManager, public Common::IClientResettableModule {
 public:
  void SetWorld(Engine::World& world);
  void Reset() override;

 private:
  bool IsUndisturbed() const;
  void Apply();
  void SwitchBanner(bool isAllowed);
  void SwitchInterstitials(bool isAllowed);

  Engine::Ref<Engine::World> _world;
  const Common::Inventory* _inventory = nullptr;
  // One of these tokens is enough to play without ads.
  std::vector<int> _noAdsTokens;
  Engine::Subscriptions _subscriptions;
};

}  // namespace Varnholt::Client
