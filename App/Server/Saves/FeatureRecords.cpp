#include "App/Common/Components/Ads.h"
#include "App/Common/Components/Bonuses.h"
#include "App/Common/Components/Contracts.h"
#include "App/Common/Components/Features.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Components/Raids.h"
#include "App/Common/DailyRewards/DayRewards.h"
#include "App/Common/Raids/RaidRewards.h"
#include "App/Server/Saves/EntityRecords.h"
#include "Configs/Ads/AdsConfig.h"
#include "Engine/Core/Clock.h"

namespace Varnholt::Server {

using namespace Common;

void Fill(AdsSerializable& record, const SavedEntity& entity) {
  record.CurrentAdsLimit = entity.At<C_AdsCurrentLimit>().Limit;
  record.AdsLimitRestoreTimerStart = entity.At<C_AdsLimitRestoreTimerStart>().UTCDateTime;
}

void Fill(InterstitialSerializable& record, const SavedEntity& entity) {
  const InterstitialsConfig& config = *entity.At<C_InterstitialConfig>().Config;
  record.IsFromAfar = config.WasChanged;
  record.SessionNumber = config.SessionNumber;
  record.InterstitialDynamicPartConfigsList = config.InterstitialDynamicPartConfigsList;
  const C_InterstitialTimeData& time = entity.At<C_InterstitialTimeData>();
  record.DayPlayTimeInMinutes = time.DayPlayTimeInMinutes;
  record.CurrentDate = entity.World.GetClock().ToUtc(time.CurrentDate);
}

void Fill(BonusSerializable& record, const SavedEntity& entity) {
  const C_BonusData& bonus = entity.At<C_BonusData>();
  record.BonusType = bonus.BonusType;
  record.BonusFeatureType = bonus.BonusFeatureType;
  record.Value = bonus.Value;
  record.TargetTime = entity.At<C_TargetTime>().TargetTime;
  if (record.TargetTime.IsSet())
    record.SecondsLeft = static_cast<float>((record.TargetTime - entity.World.GetClock().UtcNow()).Seconds());
  record.ParentEntityId = entity.At<C_ParentId>().ParentId;
  record.ProducerEntityId = entity.At<C_ProducerId>().ProducerId;
  if (const C_BonusAdditionalData* const more = entity.Get<C_BonusAdditionalData>())
    record.SetAdditionalData(more->AdditionalData);
}

void Fill(DoubleGatherSerializable& record, const SavedEntity& entity) {
  const C_DoubleGatherFeature& feature = entity.At<C_DoubleGatherFeature>();
  record.IsAvailable = feature.IsAvailable;
  record.IsUsedOnce = feature.IsUsedOnce;
  record.LastAdsTime = feature.LastAdsTime;
}

void Fill(TimerRewardSerializable& record, const SavedEntity& entity) {
  record.CurrentIndex = entity.At<C_TimerReward>().CurrentIndex;
  record.RewardTime = entity.At<C_TargetTime>().TargetTime;
}

void Fill(DailyRewardSerializable& record, const SavedEntity& entity) {
  const C_DailyRewardTotal& total = entity.At<C_DailyRewardTotal>();
  record.FreeDaysUniqueCollected = total.FreeDaysUniqueCollected;
  record.PaidDaysUniqueCollected = total.PaidDaysUniqueCollected;
  record.FreeCyclesPassed = total.FreeCyclesPassed;
  record.PaidCyclesPassed = total.PaidCyclesPassed;
  record.AdvanceDayTime = total.AdvanceDayTime;
  record.IsAvailable = total.IsAvailable;
  const C_DailyRewardCurrentCycle& cycle = entity.At<C_DailyRewardCurrentCycle>();
  record.CycleDay = cycle.CycleDay;
  record.CurrentCyclePurchased = cycle.CurrentCyclePurchased;
  if (!total.IsAvailable) return;
  for (auto [reward, day] : entity.World.Query<const C_DayReward>())
    if (CanBeCollected(day, cycle)) record.DueGifts.push_back({day.Id, day.ItemAmount});
}

void Fill(DayRewardSerializable& record, const SavedEntity& entity) {
  record.DayRewardId = entity.At<C_DayReward>().Id;
}

void Fill(RaidsSerializable& record, const SavedEntity& entity) {
  record.Status = entity.At<C_RaidState>().State;
  if (const C_RaidLevelLocator* const level = entity.Get<C_RaidLevelLocator>())
    record.LevelLocator = level->Locator;
  if (const C_MainMapId* const map = entity.Get<C_MainMapId>()) record.MainMapId = map->MapId;
  const C_RaidsRewardBonus* const bonus = entity.Get<C_RaidsRewardBonus>();
  if (bonus) {
    record.BonusPercents = bonus->BonusPercents;
    record.BonusGettingType = bonus->GettingType;
  }
  if (record.Status == RaidState::Completed)
    record.DueRewards = ListRaidRewards(*entity.At<C_RaidLevelConfig>().Config, bonus);
  record.WasRevived = entity.IsOn<C_RaidRevived>();
  if (record.WasRevived) record.ReviveGettingType = entity.At<C_RaidRevived>().GettingType;
  const C_RaidsDates& dates = entity.At<C_RaidsDates>();
  record.LastAdsStart = dates.LastAdsStart;
  record.LastFuelRecovery = dates.LastFuelRecovery;
  record.IsEnabled = entity.At<C_RaidsFeatureData>().IsEnabled;
  if (const C_RaidStart* const start = entity.Get<C_RaidStart>())
    record.RaidStartType = static_cast<int>(start->StartType);
  const C_RaidBonuses& bonuses = entity.At<C_RaidBonuses>();
  record.HasDamageBonus = bonuses.HasDamageBonus;
  record.HasHpBonus = bonuses.HasHpBonus;
  record.HasRegenBonus = bonuses.HasRegenBonus;
}

void Fill(TimeRiftSerializable& record, const SavedEntity& entity) {
  const C_TimeRiftFeatureData& feature = entity.At<C_TimeRiftFeatureData>();
  record.IsEnabled = feature.IsEnabled;
  record.CurrentBonusTiers = feature.CurrentBonusTiers;
  record.RestartAmount = feature.RestartAmount;
}

}  // namespace Varnholt::Server
