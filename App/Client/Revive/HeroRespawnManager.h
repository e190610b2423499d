#pragma once

#include "App/Common/Messages/UnitMessages.h"
#include "App/Common/Services/ManagerFactory.h"
#include "Engine/Core/Subscription.h"
#include "Engine/Ecs/World.h"

namespace Varnholt::Client {

// Asks the player how the fallen hero is to go on. In raids the RaidFailPopup does.
class HeroRespawnManager final : public Common::IManager, public Common::IClientResettableModule {
 public:
  void SetWorld(Engine::World& world);
  void Reset() override;

  // The hero rises at the map's base, or where he lies. The server decides whether the player can pay.
  void Respawn(Common::RespawnType way);

 private:
  void OnRespawnStateChanged();

  Engine::Ref<Engine::World> _world;
  Engine::Subscription _changes;
};

}  // namespace Varnholt::Client
