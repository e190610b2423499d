#include "App/DebugPages/DebugCheats.h"
#include "App/DebugPages/DebugPages.h"

namespace Varnholt {

void AddTimeRiftPanel(const KW::DebugElementsHandler& page) {
  page.AddPanelVertical("TIME RIFT").AddButton("Rift shards", [] {
    GiveResources({Common::ItemType::RiftShard, 100});
  });
}

}  // namespace Varnholt
