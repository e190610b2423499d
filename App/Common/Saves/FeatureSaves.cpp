#include "App/Common/Saves/FeatureSaves.h"

#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE_WITH(AdsSerializable, .DocumentId("ObjectId"), ObjectId, CurrentAdsLimit, AdsLimitRestoreTimerStart);
DESCRIBE_WITH(InterstitialSerializable, .DocumentId("ObjectId"), ObjectId, SessionNumber,
              InterstitialDynamicPartConfigsList, DayPlayTimeInMinutes, CurrentDate);
DESCRIBE_WITH(BonusSerializable, .DocumentId("ObjectId"), ObjectId, EntityId, BonusType, BonusFeatureType,
              Value, TargetTime, ParentEntityId, ProducerEntityId, AdditionalData);
DESCRIBE_WITH(DoubleGatherSerializable, .DocumentId("ObjectId"), ObjectId, IsAvailable, IsUsedOnce,
              LastAdsTime, EntityId);
DESCRIBE_WITH(TimerRewardSerializable, .DocumentId("ObjectId"), ObjectId, CurrentIndex, RewardTime);
DESCRIBE_WITH(DailyRewardSerializable, .DocumentId("ObjectId"), ObjectId, FreeDaysUniqueCollected,
              PaidDaysUniqueCollected, FreeCyclesPassed, PaidCyclesPassed, AdvanceDayTime, IsAvailable,
              CycleDay, CurrentCyclePurchased);
DESCRIBE_WITH(DayRewardSerializable, .DocumentId("ObjectId"), ObjectId, DayRewardId);
DESCRIBE_WITH(RaidsSerializable, .DocumentId("ObjectId"), ObjectId, EntityId, LevelLocator, Status, MainMapId,
              BonusPercents, BonusGettingType, WasRevived, ReviveGettingType, LastAdsStart, LastFuelRecovery,
              IsEnabled, RaidStartType, HasDamageBonus, HasHpBonus, HasRegenBonus);
DESCRIBE_WITH(TimeRiftSerializable, .DocumentId("ObjectId"), ObjectId, EntityId, IsEnabled, CurrentBonusTiers,
              RestartAmount);

}  // namespace Varnholt::Common
