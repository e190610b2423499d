#pragma once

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

}  // namespace Varnholt::Common
