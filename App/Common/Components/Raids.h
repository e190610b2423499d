#pragma once

#include "App/Common/Raids/RaidLevelLocator.h"
#include "Engine/Core/DateTime.h"
#include "Engine/Ecs/ComponentKind.h"
#include "Engine/Records/Enum.h"

namespace Varnholt::Common {

struct RaidLevelConfig;
struct RaidPlanetConfig;

DESCRIBED_ENUM(RaidState, None = 0, InProgress = 1, Completed = 2, Collected = 3, Failed = 4, Finished = 5,
               Revive = 6, Leaved = 7);
// How a raid was paid for.
DESCRIBED_ENUM(RaidLevelStartType, Fuel = 0, Skipit = 1, Ads = 2);
// How an extra was obtained, if at all.
DESCRIBED_ENUM(AdsRewardGettingType, No = 0, Ads = 1, Currency = 2);

struct C_RaidTag {};
struct C_RaidsFeatureData {
  static const Engine::Record& Description();
  bool IsEnabled = false;
};
// UTC, compared by the player's own days.
struct C_RaidsDates {
  static const Engine::Record& Description();
  Engine::DateTime LastAdsStart;
  Engine::DateTime LastFuelRecovery;
};
struct C_RaidState {
  static const Engine::Record& Description();
  RaidState State = RaidState::None;
};
struct C_RaidStart {
  static const Engine::Record& Description();
  RaidLevelStartType StartType = RaidLevelStartType::Fuel;
};
// On once the hero was revived in this raid.
struct C_RaidRevived {
  static constexpr auto Kind = Engine::Enableable;
  static const Engine::Record& Description();
  AdsRewardGettingType GettingType = AdsRewardGettingType::No;
};
struct C_RaidsRewardBonus {
  static const Engine::Record& Description();
  int BonusPercents = 0;
  AdsRewardGettingType GettingType = AdsRewardGettingType::No;
};
struct C_RaidBonuses {
  static const Engine::Record& Description();
  AdsRewardGettingType HasDamageBonus = AdsRewardGettingType::No;
  AdsRewardGettingType HasHpBonus = AdsRewardGettingType::No;
  AdsRewardGettingType HasRegenBonus = AdsRewardGettingType::No;
};
// The level on offer, and the planet that it belongs to.
struct C_RaidLevelConfig {
  static const Engine::Record& Description();
  const RaidLevelConfig* Config = nullptr;
  RaidLevelLocator Locator;
};
struct C_RaidPlanetConfig {
  const RaidPlanetConfig* Config = nullptr;
};
// The level that the save names.
struct C_RaidLevelLocator {
  static const Engine::Record& Description();
  RaidLevelLocator Locator;
};

}  // namespace Varnholt::Common
