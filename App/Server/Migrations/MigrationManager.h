#pragma once

#include <vector>

#include "App/Common/Services/ManagerFactory.h"

namespace Varnholt::Common {
struct GameConfig;
}

namespace Varnholt::Server {

class StorageManager;

// Brings saves to the shape that the content version of its number expects. It works on documents as they
// are, because the records have long moved on.
struct MigrationScript {
  int ContentVersion;
  void (*Migrate)(StorageManager& storage, const Common::GameConfig& config);
};

// Brings the save of an older game up to date, one script after the other. A new save needs none.
class MigrationManager final : public Common::IManager {
 public:
  // Scripts in order of their versions. All must outlive the manager.
  void Init(StorageManager& storage, const Common::GameConfig& config, std::vector<MigrationScript> scripts) {
    _storage = &storage;
    _config = &config;
    _scripts = std::move(scripts);
  }

  // The latest content version that a save of this game can have.
  int NewestVersion() const;
  // Whether a newer version of the game has written the save. It holds what this one does not know and would
  // lose, so it must not be touched.
  bool IsFromNewerGame();
  // False when a script failed. The save is then as the scripts before left it, and must not be played.
  bool TryMigrate();

 private:
  StorageManager* _storage = nullptr;
  const Common::GameConfig* _config = nullptr;
  std::vector<MigrationScript> _scripts;
};

}  // namespace Varnholt::Server
