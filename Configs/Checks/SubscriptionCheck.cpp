#include "Configs/Checks/SubscriptionCheck.h"

#include "Configs/Checks/Problems.h"
#include "Configs/GameConfig.h"

namespace Varnholt::Common {

void CheckSubscription(const GameConfig& config, Problems& problems) {
  const SubscriptionConfig& subscription = config.SubscriptionConfig;
  if (subscription.ProductId.empty()) return;
  const SkinConfig* const skin = config.SkinsConfig.GetSkinConfig(subscription.StaticRewards.SkinId);
  if (!skin || skin->ObtainMethod != ObtainType::Subscription)
    problems.Add("SubscriptionConfig.StaticRewards.SkinId",
                 "it must be a skin with the ObtainMethod Subscription");
  if (subscription.InterstitialsCountStep < 1)
    problems.Add("SubscriptionConfig.InterstitialsCountStep", "it must be at least 1");
  if (subscription.DayRewards.empty())
    problems.Add("SubscriptionConfig.DayRewards", "each day must bring something");
}

}  // namespace Varnholt::Common
