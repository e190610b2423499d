#include "App/Common/Messages/BonusMessages.h"
#include "App/DebugPages/DebugCheats.h"
#include "App/DebugPages/DebugPages.h"

namespace Varnholt {

using namespace Common;

void AddDoubleGatherPanel(const KW::DebugElementsHandler& page) {
  page.AddPanelVertical("BONUS CONTROL")
      .AddButton("Activate double gather bonus",
                 Ask(DoubleGatherRequestNetworkMessage{PurchaseType::Advertising}));
}

}  // namespace Varnholt
