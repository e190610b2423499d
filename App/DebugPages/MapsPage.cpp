#include "App/Client/Session/ClientGameManager.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/DebugPages/DebugPages.h"
#include "Configs/GameConfig.h"

namespace Varnholt {

using namespace Common;

void AddMapsPage(const KW::DebugElementsHandler& tabs) {
  const KW::DebugElementsHandler panel = tabs.AddPage("Maps").AddPanelGrid("Maps");
  for (const std::shared_ptr<MapConfig>& map :
       ManagerFactory::Get<ConfigManager>().GetGameConfig().MapConfigs) {
    if (map->MapProperties.MapType == MapType::Raid) continue;
    panel.AddButton(map->Id, [id = map->Id] {
      ManagerFactory::Get<Client::ClientGameManager>().RequestToMoveToAnotherMap(id, std::nullopt);
    });
  }
}

}  // namespace Varnholt
