#include "App/Client/DoubleGather/DoubleGatherTimer.h"

#include "App/Client/Bonuses/ClientBonusManager.h"
#include "App/Client/Widgets/TimerPanelView.h"
#include "App/Common/Services/PauseStatusManager.h"
#include "Configs/Bonuses/BonusType.h"
#include "Engine/Core/Clock.h"

namespace Varnholt::Client {

using namespace Common;

void ShowDoubleGatherTime(Engine::World& world, TimerPanelView& timer) {
  const PauseStatus& status = ManagerFactory::Get<PauseStatusManager>().GetPauseStatus();
  if (status.AdsPause || status.GamePause) return;
  const Engine::DateTime end = ManagerFactory::Get<ClientBonusManager>().GetBonusTargetTime(
      BonusFeatureType::DoubleGather, BonusType::GatherRewardMultiplier);
  timer.SetTargetTime(static_cast<float>(std::max((end - world.GetClock().UtcNow()).Seconds(), 0.0)));
}

}  // namespace Varnholt::Client
