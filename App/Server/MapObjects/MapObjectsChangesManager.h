#pragma once

#include "App/Common/Services/ManagerFactory.h"
#include "Engine/Core/Ref.h"
#include "Engine/Ecs/World.h"

namespace Varnholt::Common {
struct FullIdTag;
struct MapConfig;
}  // namespace Varnholt::Common

namespace Varnholt::Server {

// Changes objects of maps that are not loaded: their save records. The map is composed from them later. What
// stands on the current map belongs to the systems that own it, and is refused.
class MapObjectsChangesManager final : public Common::IManager, public Common::IServerResettableModule {
 public:
  void SetWorld(Engine::World& world) { _world = world; }
  void Reset() override { _world = nullptr; }

  // The obstacle will stand at another one of its places; -1 is that of its design data.
  void ChangePosition(const Common::FullIdTag& obstacle, int positionIdx) const;
  void EnableMonster(const Common::FullIdTag& monster) const;

 private:
  bool IsElsewhere(const Common::FullIdTag& object) const;
  const Common::MapConfig& MapOf(const Common::FullIdTag& object) const;

  Engine::Ref<Engine::World> _world;
};

}  // namespace Varnholt::Server
