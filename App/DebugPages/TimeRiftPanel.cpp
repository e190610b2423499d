/*
 * Adds a panel with three shortcuts for the time rift: 100 rift shards per press, the bonuses
 * popup, and a request to the game manager to prepare the rift. The handlers capture nothing and
 * look up their manager when pressed.
 */
#include "App/Client/Session/ClientGameManager.h"
#include "App/Client/TimeRift/TimeRiftBonusesPopup.h"
#include "App/Client/Ui/UIManager.h"
#include "App/DebugPages/DebugCheats.h"
#include "App/DebugPages/DebugPages.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt {

using Common::ManagerFactory;

void AddTimeRiftPanel(const KW::DebugElementsHandler& page) {
  page.AddPanelVertical("TIME RIFT")
      .AddButton("Rift shards",
                 [] {
                   GiveResources({Common::ItemType::RiftShard, 100});
                 })
      .AddButton(
          "Bonuses",
          [] { ManagerFactory::Get<Client::UIManager>().Windows.Open<Client::TimeRiftBonusesPopup>(); })
      .AddButton("Begin anew",
                 [] { ManagerFactory::Get<Client::ClientGameManager>().RequestPrepareToTimeRift(); });
}

}  // namespace Varnholt
