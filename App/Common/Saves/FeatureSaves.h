#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "App/Common/Components/Features.h"
#include "App/Common/Components/Raids.h"
#include "Configs/Ads/InterstitialDynamicPartConfig.h"
#include "Configs/Bonuses/BonusFeatureType.h"
#include "Engine/Records/ObjectId.h"
#include "Vocabulary/Constants.h"
#include "Vocabulary/EnumTypes.h"

namespace Varnholt::Common {

struct IBonusAdditionalData;

// What saves know of ads, bonuses, rewards, raids and the time rift. Times are UTC, but for `AdvanceDayTime`.

struct AdsSerializable {
  static const Engine::Record& Description();
  Engine::ObjectId ObjectId;
  // Ads that may still be watched.
  int CurrentAdsLimit = 0;
  Engine::DateTime AdsLimitRestoreTimerStart;
};

struct InterstitialSerializable {
  static const Engine::Record& Description();
  Engine::ObjectId ObjectId;
  // The settings that were last in force. Those from afar also hold at a start without a connection.
  bool IsFromAfar = false;
  int SessionNumber = 0;
  std::vector<InterstitialDynamicPartConfig> InterstitialDynamicPartConfigsList;
  // The minutes that were played on `CurrentDate`.
  int DayPlayTimeInMinutes = 0;
  Engine::DateTime CurrentDate;
};

struct BonusSerializable {
  static const Engine::Record& Description();
  Engine::ObjectId ObjectId;
  int EntityId = Unset;
  Common::BonusType BonusType{};
  Common::BonusFeatureType BonusFeatureType = Common::BonusFeatureType::None;
  float Value = 0;
  // When the bonus ends, and how many seconds before that this was written. Older records have no such
  // number.
  Engine::DateTime TargetTime;
  float SecondsLeft = 0;
  // The entity that has the bonus, and the source that gave it.
  int ParentEntityId = Unset;
  int ProducerEntityId = Unset;
  // What bonuses of some kinds need to know beyond their value: the kind of these data, and the data as a
  // text.
  int AdditionalDataSerializerId = 0;
  std::optional<std::string> AdditionalDataStr;
  // The place of the same data in saves of some older versions. Only read.
  std::shared_ptr<const IBonusAdditionalData> AdditionalData;

  std::shared_ptr<const IBonusAdditionalData> GetAdditionalData() const;
  void SetAdditionalData(const std::shared_ptr<const IBonusAdditionalData>& data);
};

struct DoubleGatherSerializable {
  static const Engine::Record& Description();
  Engine::ObjectId ObjectId;
  bool IsAvailable = false;
  bool IsUsedOnce = false;
  Engine::DateTime LastAdsTime;
  int EntityId = Unset;
};

struct TimerRewardSerializable {
  static const Engine::Record& Description();
  Engine::ObjectId ObjectId;
  // The index of the next reward, and when it is due.
  int CurrentIndex = 0;
  Engine::DateTime RewardTime;
};

struct DueGiftSerializable {
  static const Engine::Record& Description();
  std::string DayRewardId;
  Common::ItemAmount ItemAmount;
};
struct DailyRewardSerializable {
  static const Engine::Record& Description();
  Engine::ObjectId ObjectId;
  // Rewards that are given only once.
  std::vector<std::string> FreeDaysUniqueCollected;
  std::vector<std::string> PaidDaysUniqueCollected;
  int FreeCyclesPassed = 0;
  int PaidCyclesPassed = 0;
  // Local day on which the cycle last moved on.
  Engine::DateTime AdvanceDayTime;
  bool IsAvailable = false;
  int CycleDay = 0;
  bool CurrentCyclePurchased = false;
  // What could be collected when this was written, also in case that the calendar changes.
  std::vector<DueGiftSerializable> DueGifts;
};
// A day of the current cycle that has been collected.
struct DayRewardSerializable {
  static const Engine::Record& Description();
  Engine::ObjectId ObjectId;
  std::string DayRewardId;
};

struct RaidsSerializable {
  static const Engine::Record& Description();
  Engine::ObjectId ObjectId;
  int EntityId = Unset;
  std::optional<RaidLevelLocator> LevelLocator;
  RaidState Status = RaidState::None;
  // The map that the hero left for the raid; empty outside of raids.
  std::string MainMapId;
  int BonusPercents = 0;
  AdsRewardGettingType BonusGettingType = AdsRewardGettingType::No;
  bool WasRevived = false;
  AdsRewardGettingType ReviveGettingType = AdsRewardGettingType::No;
  Engine::DateTime LastAdsStart;
  Engine::DateTime LastFuelRecovery;
  bool IsEnabled = false;
  // A RaidLevelStartType, or -1.
  int RaidStartType = -1;
  AdsRewardGettingType HasDamageBonus = AdsRewardGettingType::No;
  AdsRewardGettingType HasHpBonus = AdsRewardGettingType::No;
  AdsRewardGettingType HasRegenBonus = AdsRewardGettingType::No;
  // What the player has won and not taken yet, also in case that the raid is gone later.
  std::vector<ItemAmount> DueRewards;
};

struct TimeRiftSerializable {
  static const Engine::Record& Description();
  Engine::ObjectId ObjectId;
  int EntityId = Unset;
  bool IsEnabled = false;
  std::map<TieredBonusType, int> CurrentBonusTiers;
  int RestartAmount = 0;
};

}  // namespace Varnholt::Common
