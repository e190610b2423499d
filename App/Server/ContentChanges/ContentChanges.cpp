#include "App/Server/ContentChanges/ContentChanges.h"

#include "App/Server/ContentChanges/Past.h"
#include "App/Server/Saves/StorageManager.h"

namespace Varnholt::Server {

void SettleContentChanges(StorageManager& storage, Common::GameSerializable& save,
                          const Common::GameConfig& config) {
  storage.Transact([&] {
    SettleQuest(storage, save, config);
    SettleRaid(storage, save, config);
    const Past past = FindPast(storage, save, config);
    SettleScenes(storage, save, config, past);
    // This comes after the scenes, which may take a thing off the map that was paid for.
    SettleLand(storage, save, config);
    SettleWorkshops(storage, save, config);
    SettleHero(storage, save, config, past);
    SettleBonuses(storage, save, config);
  });
}

}  // namespace Varnholt::Server
