/*
 * Carries the course of a raid between client and server. The server receives the requests: to
 * start a raid map, to buy a bonus, and to act on a reward or on a failed raid. The client
 * receives the raid's state and dates, the news that raids are enabled, and the answer to a bonus
 * purchase.
 */
#pragma once

#include "App/Common/Components/Raids.h"
#include "App/Common/Messages/Message.h"
#include "Vocabulary/EnumTypes.h"

namespace Varnholt::Common {

struct EnableRaidsNetworkMessage {
  static constexpr Side ReceivedBy = Side::Client;
  static const Engine::Record& Description();
};
struct StartRaidMapRequestNetworkMessage {
  static constexpr Side ReceivedBy = Side::Server;
  static const Engine::Record& Description();
  RaidLevelLocator LevelLocator;
  // There is no unset value here: a request that leaves this field alone asks for a start with
  // fuel.
  RaidLevelStartType StartType = RaidLevelStartType::Fuel;
  // These three are for the statistics.
  int SessionId = Unset;
  int InGameTime = Unset;
  int LastCompletedQuest = Unset;
};
struct UpdateRaidStateNetworkMessage {
  static constexpr Side ReceivedBy = Side::Client;
  static const Engine::Record& Description();
  // The type is written with its namespace because the field has the same name and would otherwise
  // hide it.
  Common::RaidState RaidState = Common::RaidState::None;
};
struct UpdateRaidDatesNetworkMessage {
  static constexpr Side ReceivedBy = Side::Client;
  static const Engine::Record& Description();
  Engine::DateTime LastFuelRecovery;
};

DESCRIBED_ENUM(RaidRewardActionType, None = 0, CurrencyBonus = 1, AdsBonus = 2, CollectReward = 3);
// Exit ends a lost raid; Leave returns to the planet.
DESCRIBED_ENUM(RaidFailActionType, None = 0, CurrencyRevive = 1, AdsRevive = 2, Exit = 3, Leave = 4);

struct RequestRaidRewardActionNetworkMessage {
  static constexpr Side ReceivedBy = Side::Server;
  static const Engine::Record& Description();
  // None stands for a request in which no action was chosen, so the sender has to set one.
  RaidRewardActionType ActionType = RaidRewardActionType::None;
};
struct RequestRaidFailActionNetworkMessage {
  static constexpr Side ReceivedBy = Side::Server;
  static const Engine::Record& Description();
  RaidFailActionType ActionType = RaidFailActionType::None;
};

struct RequestPurchaseRaidBonusNetworkMessage {
  static constexpr Side ReceivedBy = Side::Server;
  static const Engine::Record& Description();
  Common::BonusType BonusType{};
  bool IsUseAds = false;
};
// Repeats the bonus of the request, which tells the client what the answer is about. Success
// starts as false, so a purchase counts as done only when the server says so.
struct ResponsePurchaseRaidBonusNetworkMessage {
  static constexpr Side ReceivedBy = Side::Client;
  static const Engine::Record& Description();
  Common::BonusType BonusType{};
  bool Success = false;
};

}  // namespace Varnholt::Common
