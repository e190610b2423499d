#pragma once

#include "App/Server/Migrations/MigrationManager.h"

namespace Varnholt::Server {

// Every change that saves have seen, in order. A script is never changed again: it knows the save of its
// time.
//
// Damage may cost a save its version. Then all scripts after 510 run once more, so they leave as it is what
// they have changed already.
std::vector<MigrationScript> AllMigrationScripts();

void MigrationScript_001(StorageManager& storage, const Common::GameConfig& config);
void MigrationScript_101(StorageManager& storage, const Common::GameConfig& config);
void MigrationScript_102(StorageManager& storage, const Common::GameConfig& config);
void MigrationScript_103(StorageManager& storage, const Common::GameConfig& config);
void MigrationScript_104(StorageManager& storage, const Common::GameConfig& config);
void MigrationScript_201(StorageManager& storage, const Common::GameConfig& config);
void MigrationScript_202(StorageManager& storage, const Common::GameConfig& config);
void MigrationScript_203(StorageManager& storage, const Common::GameConfig& config);
void MigrationScript_400(StorageManager& storage, const Common::GameConfig& config);
void MigrationScript_401(StorageManager& storage, const Common::GameConfig& config);
void MigrationScript_450(StorageManager& storage, const Common::GameConfig& config);
void MigrationScript_451(StorageManager& storage, const Common::GameConfig& config);
void MigrationScript_500(StorageManager& storage, const Common::GameConfig& config);
void MigrationScript_501(StorageManager& storage, const Common::GameConfig& config);
void MigrationScript_510(StorageManager& storage, const Common::GameConfig& config);
void MigrationScript_511(StorageManager& storage, const Common::GameConfig& config);
void MigrationScript_512(StorageManager& storage, const Common::GameConfig& config);

}  // namespace Varnholt::Server
