/*
 * Turns what happened to the hero, on the land, in raids and with gear into named analytics
 * events. A container is filled first and asked afterwards: GetEvent builds a new event from the
 * fields and changes none of them. Enum values become text through EnumName or through the two
 * small functions below. ProductAnalyticsAdapter picks events by their exact name, so a name
 * changed here must change in its list too, or the event is dropped there.
 */
#include "ThirdPartyIntegration/Analytics/PlayAnalytics.h"
#include "Configs/Gears/GearType.h"
#include "Configs/Monsters/MonsterType.h"
#include "Vocabulary/ItemType.h"

#include <fmt/core.h>

namespace Varnholt::Common {

using Engine::EnumName;

namespace {

// There is no default, so that a compiler which checks switches can point out a start type added
// without a currency. A value outside the three cases is sent as an empty text.
const char* NameOf(RaidLevelStartType type) {
  switch (type) {
    case RaidLevelStartType::Fuel: return "raid_currency";
    case RaidLevelStartType::Skipit: return "skipits_currency";
    case RaidLevelStartType::Ads: return "ad";
  }
  return "";
}

// Only these three keys have a rarity of their own. Any other item, even one that is no key, is
// told as Uncommon.
const char* RarityOf(ItemType key) {
  switch (key) {
    case ItemType::RareChestKey: return "Rare";
    case ItemType::EpicChestKey: return "Epic";
    case ItemType::LegendaryChestKey: return "Legendary";
    default: return "Uncommon";
  }
}

}  // namespace

AnalyticsEvent HeroDeadEventParamContainer::GetEvent() const {
  return {"Hero_died", {{"killer", EnumName(MonsterType)}}};
}

AnalyticsEvent PlayerRevivedParamContainer::GetEvent() const {
  return {"Player_revived", {{"type", ReviveType}}};
}

AnalyticsEvent HexUnlockedEventParamContainer::GetEvent() const {
  return {"HexUnlocked", {{"hexId", HexId}}};
}

AnalyticsEvent ToolUpgradeEventParamContainer::GetEvent() const {
  return {"ToolUpgrade", {{"ToolType", EnumName(ToolType)}, {"ToolTier", ToolTier}}};
}

AnalyticsEvent ConverterUIOpenParamContainer::GetEvent() const {
  // The id joins three fields with slashes, so the same ConverterId on two maps stays apart: "m1"
  // and "c7" give "m1/", the reward's name and "/c7".
  return {"converter_ui_open",
          {{"quest_id", QuestIdx},
           {"session_id", SessionId},
           {"id", fmt::format("{}/{}/{}", MapId, EnumName(RewardType), ConverterId)}}};
}

AnalyticsEvent ConverterConversionParamContainer::GetEvent() const {
  // The opened window's event is built first, then renamed and given the amount. The conversion
  // thus carries the same quest_id, session_id and id, and a parameter added to the window's event
  // shows up here as well.
  AnalyticsEvent event = Converter.GetEvent();
  event.EventType = "converter_conversion";
  event.Parameters.AddParam("conversion_amount", ConversionAmount);
  return event;
}

AnalyticsEvent RaidEnableParamContainer::GetEvent() const {
  return {"raids_available", {{"in_game_time", InGameTime}, {"session_id", SessionId}}};
}

AnalyticsEvent RaidStartParamContainer::GetEvent() const {
  return {"raid_start",
          {{"level_number", LevelNumber},
           {"session_id", SessionId},
           {"in_game_time", InGameTime},
           {"last_completed_quest", LastCompletedQuest},
           {"currency", NameOf(StartType)}}};
}

AnalyticsEvent RaidFinishParamContainer::GetEvent() const {
  // The three bonuses, the revival and the increased reward go out as the name of the way they
  // were got, not as a yes or no.
  return {"raid_finish",
          {{"level_number", LevelNumber},
           {"result", Result},
           {"bonus_damage", EnumName(BonusDamage)},
           {"bonus_hp", EnumName(BonusHp)},
           {"bonus_regen", EnumName(BonusRegen)},
           {"duration", Duration},
           {"revived", EnumName(Revived)},
           {"increased_reward", EnumName(IncreasedReward)},
           {"session_id", SessionId}}};
}

AnalyticsEvent GearDismantleParamContainer::GetEvent() const {
  return {"gear_dismantle",
          {{"item_type", EnumName(GearType)},
           {"rarity", EnumName(RarityType)},
           {"session_id", SessionId},
           {"in_game_time", InGameTime}}};
}

AnalyticsEvent GearMergeParamContainer::GetEvent() const {
  return {"gear_merge",
          {{"item_type", EnumName(GearType)},
           {"rarity", EnumName(RarityType)},
           {"session_id", SessionId},
           {"in_game_time", InGameTime}}};
}

AnalyticsEvent GearItemClaimedParamContainer::GetEvent() const {
  return {"item_claimed",
          {{"source", ItemSource},
           {"chest_open_currency", OpenCurrency},
           {"chest_open_price", OpenPrice},
           {"item_type", EnumName(GearType)},
           {"rarity", EnumName(RarityType)},
           {"session_id", SessionId},
           {"in_game_time", InGameTime}}};
}

AnalyticsEvent GearKeyClaimedParamContainer::GetEvent() const {
  return {"item_key_claimed", {{"source", KeySource}, {"rarity", RarityOf(KeyType)}}};
}

AnalyticsEvent GearTutorialParamContainer::GetEvent() const {
  return {"gear_tutorial", {{"state", State}, {"session_id", SessionId}, {"in_game_time", InGameTime}}};
}

}  // namespace Varnholt::Common
