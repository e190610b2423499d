#pragma once

#include "KW/DebugConsole/DebugConstructor.h"

namespace Varnholt {

class GameProgressUpdater;

// The pages of the debug console.
void AddBuildInfoPage(const KW::DebugElementsHandler& tabs);
void AddMainPage(const KW::DebugElementsHandler& tabs, KW::DebugConsoleModule& console,
                 GameProgressUpdater& progress);
void AddMapsPage(const KW::DebugElementsHandler& tabs);
void AddFeaturesPage(const KW::DebugElementsHandler& tabs);
void AddShopPage(const KW::DebugElementsHandler& tabs);
void AddUIPage(const KW::DebugElementsHandler& tabs);

// Panels of the main page, by what they are about.
void AddItemPanels(const KW::DebugElementsHandler& page);
void AddBonusPanels(const KW::DebugElementsHandler& page);
void AddWaitingPanels(const KW::DebugElementsHandler& page);
void AddPlayPanels(const KW::DebugElementsHandler& page, GameProgressUpdater& progress);

// Panels of the features page.
void AddDailyRewardPanel(const KW::DebugElementsHandler& page);
void AddDoubleGatherPanel(const KW::DebugElementsHandler& page);
void AddSubscriptionPanel(const KW::DebugElementsHandler& page);
void AddTimeRiftPanel(const KW::DebugElementsHandler& page);

}  // namespace Varnholt
