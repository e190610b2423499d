#pragma once

#include <string>
#include <vector>

#include "KW/Notifications/NotificationsConfig.h"

namespace Varnholt::Common {

struct PushConfig {
  static const Engine::Record& Description();

  std::string Id;
  int PushDelayInHours = 0;
  // Texts of the table "Pushes".
  std::string MessageKey;
  std::string TitleKey;
};

struct PushNotificationConfig {
  static const Engine::Record& Description();

  KW::NotificationsConfig NotificationsConfig;
  // The local hours between which the player may be disturbed.
  int MinLocalHoursToGetPush = 9;
  int MaxLocalHoursToGetPush = 22;
  std::vector<PushConfig> Pushes;
  PushConfig TimerRewardPush;
  PushConfig DailyRewardPush;
  PushConfig DailyDealsPush;
  PushConfig FreeGearChestPush;
};

}  // namespace Varnholt::Common
