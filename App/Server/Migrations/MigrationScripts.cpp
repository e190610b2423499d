#include "App/Server/Migrations/MigrationScripts.h"

namespace Varnholt::Server {

std::vector<MigrationScript> AllMigrationScripts() {
  return {
      {1, &MigrationScript_001},
      {101, &MigrationScript_101},
      {102, &MigrationScript_102},
      {103, &MigrationScript_103},
      {104, &MigrationScript_104},
      {201, &MigrationScript_201},
      {202, &MigrationScript_202},
      {203, &MigrationScript_203},
      {400, &MigrationScript_400},
      {401, &MigrationScript_401},
      {450, &MigrationScript_450},
      {451, &MigrationScript_451},
      // Some versions between these two wrote the types of purchases wrong once more.
      {452, &MigrationScript_401},
      {500, &MigrationScript_500},
      {501, &MigrationScript_501},
      {510, &MigrationScript_510},
      {511, &MigrationScript_511},
      {512, &MigrationScript_512},
      // Only the number counts: from here on the history also counts what the hero gathers. Older games would
      // not, so they have to leave the save alone.
      {513, [](StorageManager&, const Common::GameConfig&) {}},
  };
}

}  // namespace Varnholt::Server
