#pragma once

#include "App/Common/Services/ManagerFactory.h"
#include "Engine/Core/Subscription.h"
#include "Engine/Ecs/World.h"

namespace Varnholt::Common {
struct FullIdTag;
}

namespace Varnholt::Client {

// Takes the hero to another place of this map, or to another map.
class TeleportationManager final : public Common::IManager, public Common::IClientResettableModule {
 public:
  void SetWorld(Engine::World& world);
  void Reset() override;

  // The target is a spawn point. One that this map does not have is ignored.
  void Teleport(const Common::FullIdTag& target);

 private:
  void LocalTeleportation(const Common::FullIdTag& target);
  void ChangeMap(const Common::FullIdTag& target);

  Engine::Ref<Engine::World> _world;
  Engine::Subscription _mapRequests;
};

}  // namespace Varnholt::Client
