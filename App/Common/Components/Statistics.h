#pragma once

#include "Engine/Ecs/ComponentKind.h"
#include "Engine/Records/Enum.h"

namespace Engine {
class Record;
}

namespace Varnholt::Common {

DESCRIBED_ENUM(StatisticType, None = 0, TotalRewardedAds = 1, TotalInterstitialAds = 2, PaymentCount = 3,
               CurrentQuestDeathAmount = 4);

struct StatisticElement {
  static const Engine::Record& Description();
  StatisticType Type = StatisticType::None;
  int Amount = 0;
};

// The totals, and the changes that still have to be applied or sent, each on an entity of its own.
struct C_StatisticsContainerTag {};
struct CS_Statistic {
  static constexpr auto Kind = Engine::Buffer;
  static const Engine::Record& Description();
  StatisticType Type = StatisticType::None;
  int Amount = 0;
};
struct C_StatisticChangesContainerTag {};
struct CS_StatisticChange {
  static constexpr auto Kind = Engine::Buffer;
  static const Engine::Record& Description();
  StatisticType Type = StatisticType::None;
  int Amount = 0;
};
// On in the update in which the totals changed.
struct C_StatisticChangedTag {
  static constexpr auto Kind = Engine::Enableable;
};

}  // namespace Varnholt::Common
