#include "App/Adapter/NetworkAdapterFactory.h"
#include "App/Common/Messages/BonusMessages.h"
#include "App/Common/Messages/RewardMessages.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/Common/Services/PauseStatusManager.h"
#include "Configs/GameConfig.h"
#include "ThirdPartyIntegration/DebugPages/DebugCheats.h"
#include "ThirdPartyIntegration/DebugPages/DebugPages.h"

namespace Varnholt {

using namespace Common;

namespace {

template <Message T>
std::function<void()> Ask(T message) {
  return
      [message] { ManagerFactory::Get<NetworkAdapterFactory>().ClientAdapter().ClientSendMessage(message); };
}

}  // namespace

void AddFeaturesPage(const KW::DebugElementsHandler& tabs) {
  const FeaturesConfig& features = ManagerFactory::Get<ConfigManager>().GetGameConfig().FeaturesConfig;
  const KW::DebugElementsHandler page = tabs.AddPage("FEATURES");
  page.AddPanelVertical("FEATURES")
      .AddButton("Activate double gather feature",
                 [&features] { GiveToken(features.DoubleGatherFeatureConfig.EnableToken); })
      .AddButton("Activate daily reward feature",
                 [&features] { GiveToken(features.DailyRewardFeatureConfig.EnableToken); });
  page.AddPanelVertical("BONUS CONTROL")
      .AddButton("Activate double gather bonus",
                 Ask(DoubleGatherRequestNetworkMessage{PurchaseType::Advertising}));
  page.AddPanelVertical("DAILY REWARD CONTROL")
      .AddButton("promote the day", Ask(DailyRewardPromoteDayNetworkMessage{.NeedUpdate = true}))
      .AddButton("promote the day on next start",
                 Ask(DailyRewardPromoteDayNetworkMessage{.NeedUpdate = false}));

  auto& pauses = ManagerFactory::Get<PauseStatusManager>();
  page.AddPanelVertical("PAUSE").AddToggle(
      "Game pause", [&pauses](bool isOn) { isOn ? pauses.PauseGame() : pauses.UnPauseGame(); },
      [&pauses] { return pauses.GetPauseStatus().GamePause; });
}

}  // namespace Varnholt
