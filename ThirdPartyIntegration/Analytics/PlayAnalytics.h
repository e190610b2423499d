/*
 * Holds the facts of one happening on the maps until they are sent as an analytics event. The
 * caller sets the fields and then calls GetEvent, which is const and can be repeated with the same
 * result. Nothing is checked on the way: a field left alone is sent with its default.
 */
#pragma once

#include "App/Common/Components/Raids.h"
#include "Configs/Items/RarityType.h"
#include "Configs/Tools/ToolType.h"
#include "ThirdPartyIntegration/Analytics/AnalyticsEvent.h"
#include "Vocabulary/EnumTypes.h"

// What happens on the maps: the hero, the land, workshops, raids and gear.
namespace Varnholt::Common {

struct HeroDeadEventParamContainer {
  // The field has the name of its type and hides it inside the struct, so the type is written with
  // its namespace. The same holds for the tool, gear and rarity fields below.
  Common::MonsterType MonsterType{};
  AnalyticsEvent GetEvent() const;
};
struct PlayerRevivedParamContainer {
  // "Base", "Skipit" or "Ad".
  std::string ReviveType;
  AnalyticsEvent GetEvent() const;
};
struct HexUnlockedEventParamContainer {
  std::string HexId;
  AnalyticsEvent GetEvent() const;
};
struct ToolUpgradeEventParamContainer {
  Common::ToolType ToolType = Common::ToolType::None;
  int ToolTier = 0;
  AnalyticsEvent GetEvent() const;
};

// MapId, RewardType and ConverterId do not go out one by one: GetEvent joins them into a single
// id.
struct ConverterUIOpenParamContainer {
  std::string MapId;
  ItemType RewardType{};
  std::string ConverterId;
  int QuestIdx = 0;
  int SessionId = 0;
  AnalyticsEvent GetEvent() const;
};
struct ConverterConversionParamContainer {
  // The whole description of the opened window is kept, since GetEvent builds the conversion's
  // event out of that window's event.
  ConverterUIOpenParamContainer Converter;
  int ConversionAmount = 0;
  AnalyticsEvent GetEvent() const;
};

struct RaidEnableParamContainer {
  int InGameTime = 0;
  int SessionId = 0;
  AnalyticsEvent GetEvent() const;
};
struct RaidStartParamContainer {
  int LevelNumber = 0;
  RaidLevelStartType StartType = RaidLevelStartType::Fuel;
  int LastCompletedQuest = 0;
  int SessionId = 0;
  int InGameTime = 0;
  AnalyticsEvent GetEvent() const;
};
struct RaidFinishParamContainer {
  int LevelNumber = 0;
  std::string Result;
  // The type tells how the reward was got, and No stands until the caller sets something else.
  // This goes for all five fields of this type.
  AdsRewardGettingType BonusDamage = AdsRewardGettingType::No;
  AdsRewardGettingType BonusHp = AdsRewardGettingType::No;
  AdsRewardGettingType BonusRegen = AdsRewardGettingType::No;
  AdsRewardGettingType Revived = AdsRewardGettingType::No;
  AdsRewardGettingType IncreasedReward = AdsRewardGettingType::No;
  int Duration = 0;
  int SessionId = 0;
  AnalyticsEvent GetEvent() const;
};

struct GearDismantleParamContainer {
  Common::GearType GearType{};
  Common::RarityType RarityType = Common::RarityType::Common;
  // Minus one is sent as it stands when nobody sets the session or the time, unlike in the raid
  // containers, where both start at 0.
  int SessionId = -1;
  int InGameTime = -1;
  AnalyticsEvent GetEvent() const;
};
struct GearMergeParamContainer {
  Common::GearType GearType{};
  Common::RarityType RarityType = Common::RarityType::Common;
  int SessionId = -1;
  int InGameTime = -1;
  AnalyticsEvent GetEvent() const;
};
struct GearItemClaimedParamContainer {
  std::string ItemSource;
  std::string OpenCurrency;
  int OpenPrice = 0;
  Common::GearType GearType{};
  Common::RarityType RarityType = Common::RarityType::Common;
  int SessionId = -1;
  int InGameTime = -1;
  AnalyticsEvent GetEvent() const;
};
struct GearKeyClaimedParamContainer {
  std::string KeySource;
  // Only the rarity worked out from the key is sent, not the key's own name.
  ItemType KeyType{};
  AnalyticsEvent GetEvent() const;
};
struct GearTutorialParamContainer {
  // "start" or "finish".
  std::string State;
  int SessionId = -1;
  int InGameTime = -1;
  AnalyticsEvent GetEvent() const;
};

}  // namespace Varnholt::Common
