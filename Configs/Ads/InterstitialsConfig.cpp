#include "Configs/Ads/InterstitialDynamicPartConfig.h"
#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE(InterstitialDynamicPartConfig, StartTimeInMinutes, CooldownInSeconds, DelayByRewardedAdInSeconds);

}  // namespace Varnholt::Common
