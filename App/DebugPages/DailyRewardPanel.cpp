/*
 * Adds two debug buttons that ask for the next daily reward day with the same message, where
 * NeedUpdate alone sets the immediate step apart from the one for the next start.
 */
#include "App/Common/Messages/RewardMessages.h"
#include "App/DebugPages/DebugCheats.h"
#include "App/DebugPages/DebugPages.h"

namespace Varnholt {

using namespace Common;

void AddDailyRewardPanel(const KW::DebugElementsHandler& page) {
  page.AddPanelVertical("DAILY REWARD CONTROL")
      .AddButton("promote the day", Ask(DailyRewardPromoteDayNetworkMessage{.NeedUpdate = true}))
      .AddButton("promote the day on next start",
                 Ask(DailyRewardPromoteDayNetworkMessage{.NeedUpdate = false}));
}

}  // namespace Varnholt
