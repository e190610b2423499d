/*
 * Lists the fields with which the feature saves are written and read, and converts the additional
 * data of bonuses. Such data can be of several kinds, so a save holds a number for the kind and
 * the content as JSON text. Setting derives both from the object's actual type, and getting uses
 * the number to create the right kind and fill it from the text.
 */
#include "App/Common/Saves/FeatureSaves.h"

#include "Configs/Bonuses/BonusConfig.h"
#include "Configs/Bonuses/BonusType.h"
#include "Engine/Core/Log.h"
#include "Engine/Records/Json.h"

namespace Varnholt::Common {

DESCRIBE_WITH(AdsSerializable, .DocumentId("ObjectId"), ObjectId, CurrentAdsLimit, AdsLimitRestoreTimerStart);
DESCRIBE_WITH(InterstitialSerializable, .DocumentId("ObjectId"), ObjectId, IsFromAfar, SessionNumber,
              InterstitialDynamicPartConfigsList, DayPlayTimeInMinutes, CurrentDate);
DESCRIBE_WITH(BonusSerializable, .DocumentId("ObjectId"), ObjectId, EntityId, BonusType, BonusFeatureType,
              Value, TargetTime, SecondsLeft, ParentEntityId, ProducerEntityId, AdditionalDataSerializerId,
              AdditionalDataStr, AdditionalData);
DESCRIBE_WITH(DoubleGatherSerializable, .DocumentId("ObjectId"), ObjectId, IsAvailable, IsUsedOnce,
              LastAdsTime, EntityId);
DESCRIBE_WITH(TimerRewardSerializable, .DocumentId("ObjectId"), ObjectId, CurrentIndex, RewardTime);
// Has no document id, unlike its neighbours, since it is stored inside the daily reward's
// DueGifts.
DESCRIBE(DueGiftSerializable, DayRewardId, ItemAmount);
DESCRIBE_WITH(DailyRewardSerializable, .DocumentId("ObjectId"), ObjectId, FreeDaysUniqueCollected,
              PaidDaysUniqueCollected, FreeCyclesPassed, PaidCyclesPassed, AdvanceDayTime, IsAvailable,
              CycleDay, CurrentCyclePurchased, DueGifts);
DESCRIBE_WITH(DayRewardSerializable, .DocumentId("ObjectId"), ObjectId, DayRewardId);
DESCRIBE_WITH(RaidsSerializable, .DocumentId("ObjectId"), ObjectId, EntityId, LevelLocator, Status, MainMapId,
              BonusPercents, BonusGettingType, WasRevived, ReviveGettingType, LastAdsStart, LastFuelRecovery,
              IsEnabled, RaidStartType, HasDamageBonus, HasHpBonus, HasRegenBonus, DueRewards);
DESCRIBE_WITH(TimeRiftSerializable, .DocumentId("ObjectId"), ObjectId, EntityId, IsEnabled, CurrentBonusTiers,
              RestartAmount);

namespace {

// The members of the family are numbered from here. Saves hold these numbers, so their order must stay.
constexpr int FirstAdditionalDataId = 11;

}  // namespace

std::shared_ptr<const IBonusAdditionalData> BonusSerializable::GetAdditionalData() const {
  const std::vector<Engine::Family::Member>& kinds = IBonusAdditionalData::Members().Members();
  // Undoes the numbering of SetAdditionalData: 12 - 11 = 1 is the second member of the family.
  const int kind = AdditionalDataSerializerId - FirstAdditionalDataId;
  // The default number 0 gives -11 here. With a number outside the family, or without a text, the
  // answer is the data from the older place, which may be null.
  if (kind < 0 || kind >= static_cast<int>(kinds.size()) || !AdditionalDataStr) return AdditionalData;
  std::shared_ptr<IBonusAdditionalData> data;
  kinds[kind].Create(&data);
  // A text that can't be read gives null, not an object that is filled in part.
  const bool isRead = Engine::Guard("BonusSerializable", [&] {
    const Engine::JsonValue json = Engine::ParseJson(*AdditionalDataStr);
    Engine::JsonReader reader("AdditionalDataStr", json, Engine::JsonForm::Compact);
    // The cast to void gives the address of the complete object, whatever its base classes, and
    // the description of the kind works on that.
    reader.ReadFields(json, *kinds[kind].Description, dynamic_cast<void*>(data.get()));
    reader.ThrowFaults();
  });
  return isRead ? data : nullptr;
}

void BonusSerializable::SetAdditionalData(const std::shared_ptr<const IBonusAdditionalData>& data) {
  // Null doesn't erase what was set before.
  if (!data) return;
  const Engine::Family& family = IBonusAdditionalData::Members();
  const IBonusAdditionalData& content = *data;
  // Taken from a reference, typeid gives the actual type of the data. That type must be a member
  // of the family, since the result of the search is used unchecked.
  const Engine::Family::Member& kind = *family.Find(typeid(content));
  // The distance from the first member is the index: the third member has index 2 and gets number
  // 13.
  AdditionalDataSerializerId = FirstAdditionalDataId + static_cast<int>(&kind - family.Members().data());
  // The form must be the one with which GetAdditionalData reads, here Compact.
  AdditionalDataStr = Engine::PrintJson(
      Engine::ToJson(*kind.Description, dynamic_cast<const void*>(data.get()), Engine::JsonForm::Compact));
}

}  // namespace Varnholt::Common
