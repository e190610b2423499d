#pragma once

#include <string>
#include <vector>

#include "Configs/Items/ItemAmountSerializable.h"

namespace Varnholt::Common {

// One day of a cycle. Where there is a unique reward, it is given the first time and the common one later.
struct DayRewardConfig {
  static const Engine::Record& Description();

  int Day = 0;
  ItemAmountSerializable UniqueReward;
  ItemAmountSerializable CommonReward;
  // The ids by which saves remember the rewards. Those that are not stated follow from the day: "f_u_0",
  // "p_c_3". Outfits are known by themselves, so that each is given once: "f_u_skin_5".
  std::string UniqueRewardId;
  std::string CommonRewardId;
};

struct DailyRewardFeatureConfig {
  static const Engine::Record& Description();

  std::string EnableToken;
  // Two tracks of equal length.
  std::vector<DayRewardConfig> Free;
  std::vector<DayRewardConfig> Paid;
  // The menu shows how many days can be collected once the quests are past this one.
  int GlobalQuestIdForNotificationActivation = 1;

  // Completes days and ids. Loading does it.
  void UpdateDayIds();
};

}  // namespace Varnholt::Common
