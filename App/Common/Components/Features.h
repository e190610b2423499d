#pragma once

#include <map>
#include <string>
#include <vector>

#include "Configs/Bonuses/TieredBonusType.h"
#include "Engine/Core/DateTime.h"
#include "Engine/Ecs/ComponentKind.h"
#include "Vocabulary/ItemAmount.h"

namespace Varnholt::Common {

struct DailyRewardFeatureConfig;
struct PlanetConfig;
struct SubscriptionConfig;

// The time rift.
struct C_TimeRiftTag {};
struct C_TimeRiftFeatureData {
  static const Engine::Record& Description();
  bool IsEnabled = false;
  std::map<TieredBonusType, int> CurrentBonusTiers;
  int RestartAmount = 0;
};

// The reward that comes with time; it is due at the entity's C_TargetTime.
struct C_TimerReward {
  static const Engine::Record& Description();
  int CurrentIndex = 0;
};

struct C_SubscriptionTag {};
struct C_SubscriptionConfig {
  const Common::SubscriptionConfig* SubscriptionConfig = nullptr;
};
struct C_SubscriptionInfo {
  static const Engine::Record& Description();
  bool FirstTimeBonusApplied = false;
  Engine::DateTime SubscriptionExpireDate;
  Engine::DateTime DailyRewardReceivedLastTimeDate;
};
struct C_SubscriptionShowCounter {
  static const Engine::Record& Description();
  int ShowCounter = 0;
};
struct C_SubscriptionActiveTag {
  static constexpr auto Kind = Engine::Enableable;
};

struct C_PlanetTag {};
struct C_PlanetConfig {
  const PlanetConfig* Config = nullptr;
};
struct C_PlanetProgress {
  static const Engine::Record& Description();
  int QuestsAmount = 0;
  int CurrentProgressAmount = 0;
  float CurrentProgress = 0;
  // The quests have reached this planet.
  bool IsActive = false;
};
struct C_CurrentPlanetTag {
  static constexpr auto Kind = Engine::Enableable;
};

// Daily rewards come in cycles of days, on a free and on a paid track.
struct C_DailyRewardConfig {
  const DailyRewardFeatureConfig* FeatureConfig = nullptr;
};
struct C_DailyRewardTotal {
  static const Engine::Record& Description();
  // Unique rewards that were collected in earlier cycles.
  std::vector<std::string> FreeDaysUniqueCollected;
  std::vector<std::string> PaidDaysUniqueCollected;
  int FreeCyclesPassed = 0;
  int PaidCyclesPassed = 0;
  // Local day on which the cycle last moved on.
  Engine::DateTime AdvanceDayTime;
  bool IsAvailable = false;
  // Gifts of days that the calendar no longer has. The server gives them at once.
  std::vector<ItemAmount> GiftsOfLostDays;
};
struct C_DailyRewardCurrentCycle {
  static const Engine::Record& Description();
  int CycleDay = 0;
  bool CurrentCyclePurchased = false;
  bool PreparedToWork = false;
};
struct C_DailyRewardDaysForCollect {
  static const Engine::Record& Description();
  int Value = 0;
};
struct C_DayReward {
  static const Engine::Record& Description();
  int DayIndex = 0;
  std::string Id;
  Common::ItemAmount ItemAmount;
  bool IsPaid = false;
  // The reward is given only once over all cycles.
  bool IsUnique = false;
  bool IsCollected = false;
};

}  // namespace Varnholt::Common
