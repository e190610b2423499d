#pragma once

#include <glm/vec3.hpp>
#include <string>
#include <vector>

#include "Configs/Items/ItemAmountSerializable.h"
#include "Engine/Core/DateTime.h"

namespace Varnholt::Common {

// The reward that comes with time, each time the next of the list.
struct TimerRewardConfig {
  static const Engine::Record& Description();

  // The player sees it once he owns this token.
  std::string EnableToken;
  ItemAmounts Rewards;
  float TimeInHours = 0;
  // Its button shakes every so many seconds.
  float ShakeAnimationDuration = 0.7f;
  float ShakeAnimationFrequency = 5;
  std::vector<glm::vec3> ShakeAnimationRotations;

  Engine::TimeSpan Time() const { return Engine::TimeSpan::FromHours(TimeInHours); }
};
struct PeriodicEventsConfig {
  static const Engine::Record& Description();

  Common::TimerRewardConfig TimerRewardConfig;
};

// What the player owns as long as he is subscribed.
struct StaticRewards {
  static const Engine::Record& Description();

  // -1 for none.
  int SkinId = -1;
};
struct SubscriptionConfig {
  static const Engine::Record& Description();

  // The subscription's id among the store's products.
  std::string ProductId;
  Common::StaticRewards StaticRewards;
  // What each day of the subscription brings, and what the first day brings once.
  ItemAmounts DayRewards;
  ItemAmounts FirstTimeRewards;
  // The subscription is offered to those who own this token, again after so many ads that came by themselves.
  std::string SubscriptionTokenShow;
  int InterstitialsCountStep = 0;
  float DailyRewardPopupDelaySeconds = 1;
};

// Gaining one of these may bring up the question how the game is liked.
struct RateUsConfig {
  static const Engine::Record& Description();
  // The hero owns this once the player has rated the game.
  static constexpr const char* DoneToken = "rate_us_done_token";

  std::vector<std::string> TriggerTokens;
};

}  // namespace Varnholt::Common
