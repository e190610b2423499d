#include "App/Server/Migrations/MigrationManager.h"

#include "App/Common/Saves/PlayerSaves.h"
#include "App/Server/Saves/StorageManager.h"
#include "Configs/GameConfig.h"

namespace Varnholt::Server {

int MigrationManager::NewestVersion() const {
  return std::max(_config->ContentVersion, _scripts.empty() ? 0 : _scripts.back().ContentVersion);
}

bool MigrationManager::IsFromNewerGame() {
  const auto player = _storage->Find<Common::PlayerSerializable>();
  return player && player->ContentVersion > NewestVersion();
}

bool MigrationManager::TryMigrate() {
  for (const MigrationScript& script : _scripts) {
    const int version = _storage->LoadPlayerData().ContentVersion;
    if (version >= _config->ContentVersion || version >= script.ContentVersion) continue;
    const bool isDone = Engine::Guard(fmt::format("Migration {}", script.ContentVersion), [&] {
      _storage->Transact([&] {
        script.Migrate(*_storage, *_config);
        _storage->ChangePlayerData(
            [&](Common::PlayerSerializable& player) { player.ContentVersion = script.ContentVersion; });
      });
    });
    if (!isDone) return false;
  }
  return true;
}

}  // namespace Varnholt::Server
