#include "App/Common/Services/ConfigManager.h"
#include "App/Common/Services/PauseStatusManager.h"
#include "App/DebugPages/DebugCheats.h"
#include "App/DebugPages/DebugPages.h"
#include "Configs/GameConfig.h"

namespace Varnholt {

using namespace Common;

void AddFeaturesPage(const KW::DebugElementsHandler& tabs) {
  const GameConfig& config = ManagerFactory::Get<ConfigManager>().GetGameConfig();
  const FeaturesConfig& features = config.FeaturesConfig;
  const KW::DebugElementsHandler page = tabs.AddPage("FEATURES");
  const KW::DebugElementsHandler activation = page.AddPanelVertical("FEATURES");
  const std::pair<const char*, const std::string*> tokens[] = {
      {"double gather", &features.DoubleGatherFeatureConfig.EnableToken},
      {"daily reward", &features.DailyRewardFeatureConfig.EnableToken},
      {"timer reward", &config.PeriodicEventsConfig.TimerRewardConfig.EnableToken},
      {"raids", &features.RaidsConfig.EnableToken},
      {"time rift", &features.TimeRiftConfig.EnableToken},
      {"subscription", &config.SubscriptionConfig.SubscriptionTokenShow}};
  for (const auto& [name, token] : tokens)
    activation.AddButton(fmt::format("Activate {} feature", name), [token = token] { GiveToken(*token); });
  AddDoubleGatherPanel(page);
  AddDailyRewardPanel(page);
  AddSubscriptionPanel(page);
  AddTimeRiftPanel(page);

  auto& pauses = ManagerFactory::Get<PauseStatusManager>();
  page.AddPanelVertical("PAUSE").AddToggle(
      "Game pause", [&pauses](bool isOn) { isOn ? pauses.PauseGame() : pauses.UnPauseGame(); },
      [&pauses] { return pauses.GetPauseStatus().GamePause; });
}

}  // namespace Varnholt
