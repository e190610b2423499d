#pragma once

#include <memory>
#include <optional>
#include <string>

#include "App/Common/Saves/GameSerializable.h"
#include "App/Common/Services/ManagerFactory.h"
#include "Configs/Items/FullIdTag.h"
#include "Engine/Ecs/World.h"

namespace Varnholt::Server {

// What the server plays: a map's save and the world made from it. The client builds its own world from the
// same save, so both may hold it.
struct Session {
  std::shared_ptr<Common::GameSerializable> GameSerializable;
  std::unique_ptr<Engine::World> World;
  // StorageManager::SaveNumber when the session was loaded.
  int SaveNumber = 0;

  void Reset() {
    World.reset();
    GameSerializable.reset();
  }
};

// Opens the maps that the client asks for.
class SessionManager final : public Common::IManager {
 public:
  Session& CurrentSession() { return _session; }

  // Loads the map's save and builds the world, which does not run yet. Without a map, the player's current
  // one is loaded. The hero begins at the spawn point, whose map counts more than `mapId`; without one he
  // begins where the map says.
  void MoveToMap(const std::string& mapId, std::optional<Common::FullIdTag> spawnPoint);

 private:
  Session _session;
};

}  // namespace Varnholt::Server
