#pragma once

#include <vector>

namespace Engine {
class Record;
}

namespace Varnholt::Common {

// How often ads come by themselves from some minute of the day's play on.
struct InterstitialDynamicPartConfig {
  static const Engine::Record& Description();

  int StartTimeInMinutes = 0;
  int CooldownInSeconds = 0;
  // Nothing depends on it: after a rewarded ad they wait for the cooldown, too.
  int DelayByRewardedAdInSeconds = 0;
};

// Whether there is time to play between two ads.
bool HavePauses(const std::vector<InterstitialDynamicPartConfig>& parts);

}  // namespace Varnholt::Common
