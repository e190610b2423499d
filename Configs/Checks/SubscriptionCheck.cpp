#include "Configs/Checks/SubscriptionCheck.h"

#include "Configs/Checks/Problems.h"
#include "Configs/GameConfig.h"

namespace Varnholt::Common {

void CheckSubscription(const GameConfig& config, Problems& problems) {
  const SubscriptionConfig& subscription = config.SubscriptionConfig;
  if (subscription.ProductId.empty()) return;
  const int outfit = subscription.StaticRewards.SkinId;
  const SkinConfig* const skin = config.SkinsConfig.GetSkinConfig(outfit);
  if (outfit != -1 && (!skin || skin->ObtainMethod != ObtainType::Subscription))
    problems.Add("SubscriptionConfig.StaticRewards.SkinId",
                 "it must be -1, for none, or a skin with the ObtainMethod Subscription");
  if (subscription.InterstitialsCountStep < 1)
    problems.Add("SubscriptionConfig.InterstitialsCountStep", "it must be at least 1");
  if (subscription.DayRewards.empty())
    problems.Add("SubscriptionConfig.DayRewards", "each day must bring something");
}

}  // namespace Varnholt::Common
