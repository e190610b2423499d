/*
 * Builds the events for quests and for the steps of the player's way. The steps carry their number
 * in the event's name, such as "LVL10", and are told only for chosen numbers and for the first two
 * runs. In the other cases the name is left empty, which stands for nothing to tell.
 */
#include "ThirdPartyIntegration/Analytics/QuestAnalytics.h"

#include <fmt/core.h>

#include <set>

#include "App/Common/Analytics/Milestones.h"

namespace Varnholt::Common {
namespace {

const std::set<int> FirstRunLevels = {2,  3,  4,  5,  7,  9,  10, 11, 15, 16, 17, 20,
                                      22, 25, 28, 30, 35, 40, 41, 47, 50, 52, 54};
const std::set<int> SecondRunLevels = {10, 17, 22, 28, 35, 41, 47, 54};
const std::set<int> Planets = {2, 3, 4};

// A step of the first run or, with "TR_", of the one after the first time rift. Nothing for later ones.
std::string RunStep(int riftAmount, const std::string& step) {
  // With no rift behind the player "LVL10" stays as it is, after one rift it becomes "TR_LVL10",
  // and from the second rift on it is empty.
  if (riftAmount > 1) return "";
  return riftAmount == 1 ? "TR_" + step : step;
}

}  // namespace

AnalyticsEvent StartQuestEventParamContainer::GetEvent() const {
  return {"StartQuest", {{"level_id", QuestIdx}, {"level_name", QuestName}}};
}

AnalyticsEvent CompleteQuestEventParamContainer::GetEvent() const {
  // AttributionAdapter looks up QuestId, QuestName, QuestTime and deaths_count by these very
  // names, so renaming one here loses it there without an error.
  return {"CompleteQuest",
          {{"QuestId", QuestIdx},
           {"QuestTime", QuestTime},
           {"QuestName", QuestName},
           {"session_id", SessionId},
           {"in_game_time", InGameTime},
           {"deaths_count", DeathsCount},
           {"average_fps", AverageFps},
           {"ad_rew_count", TotalRewardedAds},
           {"ad_inter_total", TotalInterstitialAds}}};
}

AnalyticsEvent CompleteSpecifiedQuestEventParamContainer::GetEvent() const {
  // 100012 is quest 12 of the first run.
  return {Milestones::IsQuest(QuestIdx) ? fmt::format("Q{}", QuestIdx - 100'000) : ""};
}

AnalyticsEvent CollectQuestRewardEventParamContainer::GetEvent() const {
  return {"CollectQuestReward", {{"QuestId", QuestIdx}}};
}

AnalyticsEvent QuestPanelTapParamContainer::GetEvent() const {
  return {"quest_magnifier_tap", {{"quest_id", QuestGlobalId}}};
}

AnalyticsEvent HeroLevelParamContainer::GetEvent() const {
  // Level 5 is told in the first run only, since the second set lacks it. Later runs also use the
  // second set, but RunStep then empties the name.
  const std::set<int>& levels = RiftAmount == 0 ? FirstRunLevels : SecondRunLevels;
  return {levels.contains(HeroLevel) ? RunStep(RiftAmount, fmt::format("LVL{}", HeroLevel)) : ""};
}

AnalyticsEvent FirstTimeOnPlanetParamContainer::GetEvent() const {
  // The index counts from zero and the name from one: index 1 gives "PL2". The first planet, index
  // 0, is not in the set and has no step.
  const int planet = PlanetIndex + 1;
  return {Planets.contains(planet) ? RunStep(RiftAmount, fmt::format("PL{}", planet)) : "",
          {{"QuestId", QuestId}}};
}

AnalyticsEvent TimeRiftParamContainer::GetEvent() const {
  // The count already includes the rift just made, so one is taken off to name the run that it
  // ended: 1 gives "PRESTIGE", 2 gives "TR_PRESTIGE", 3 gives nothing. Without the check, 0 would
  // become -1 and pass for the first run.
  return {RiftAmount > 0 ? RunStep(RiftAmount - 1, "PRESTIGE") : "", {{"QuestId", QuestId}}};
}

AnalyticsEvent TimeRiftResetParamContainer::GetEvent() const {
  return {"restart", {{"Reset", ResetAmount}}};
}

}  // namespace Varnholt::Common
