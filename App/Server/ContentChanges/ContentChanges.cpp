#include "App/Server/ContentChanges/ContentChanges.h"

#include "App/Server/Saves/StorageManager.h"

namespace Varnholt::Server {

void SettleContentChanges(StorageManager& storage, Common::GameSerializable& save,
                          const Common::GameConfig& config) {
  storage.Transact([&] {
    SettleLand(storage, save, config);
    SettleQuest(storage, save, config);
    SettleHero(storage, save, config);
    SettleBonuses(storage, save, config);
    SettleRaid(storage, save, config);
  });
}

}  // namespace Varnholt::Server
