/*
 * Sends two kinds of events on an update and then stays switched off. What has been reported is
 * kept in the client save, as a number for the time rift and as a list of strings for the test
 * groups, and each event is compared with it first. Both reports write to the save before they
 * send.
 */
#include "App/Client/Analytics/S_OneTimeReports.h"

#include <algorithm>

#include "App/Client/Saves/ClientSaveManager.h"
#include "App/Common/Components/Features.h"
#include "App/Common/Components/Quests.h"
#include "App/Common/Quests/QuestUtils.h"
#include "App/Common/Services/DiContext.h"
#include "Engine/Ecs/World.h"
#include "ThirdPartyIntegration/Analytics/AnalyticsController.h"
#include "ThirdPartyIntegration/Analytics/ApplicationAnalytics.h"
#include "ThirdPartyIntegration/Analytics/QuestAnalytics.h"
#include "Vocabulary/Constants.h"

namespace Varnholt::Client {

using namespace Common;
using enum ClientSaveType;

namespace {

void ReportTimeRift(const AnalyticsController& analytics, ClientSaveManager& saves, int restarts,
                    int questId) {
  // The save holds the last count that was reported: with 2 saved, 2 restarts send nothing and 3
  // send one event.
  if (saves.LoadInt(TimeRiftSentToAnalytics) >= restarts) return;
  saves.Save(TimeRiftSentToAnalytics, restarts);
  analytics.SendEvent(TimeRiftParamContainer{.RiftAmount = restarts, .QuestId = questId});
}

ABTestGroupParamContainer ToEvent(const std::string& group, int questId) {
  // Without a separator, find gives npos, which is cut to the size here, so the whole string
  // becomes the test name and the group name stays empty. The cut also keeps the sum in the next
  // line from overflowing.
  const size_t separator = std::min(group.find(ABTestDataSeparator), group.size());
  // The start may not pass the end, or substr would throw.
  const size_t name = std::min(separator + ABTestDataSeparator.size(), group.size());
  return {.TestName = group.substr(0, separator), .GroupName = group.substr(name), .QuestId = questId};
}

void ReportTestGroups(const AnalyticsController& analytics, ClientSaveManager& saves, int questId) {
  for (const std::string& group : saves.LoadStringList(ABTestSaveRequest)) {
    // Read again for each group, so that a group requested twice is already known the second time.
    const std::vector<std::string> known = saves.LoadStringList(ABTestGroupNames);
    if (std::find(known.begin(), known.end(), group) != known.end()) continue;
    saves.SaveToArray(ABTestGroupNames, group);
    analytics.SendEvent(ToEvent(group, questId));
  }
  // Cleared only after the loop, when each request has been either sent or skipped as known.
  saves.ClearArray(ABTestSaveRequest);
}

}  // namespace

void S_OneTimeReports::OnCreate() {
  Require<C_ActiveQuestTag, C_TimeRiftFeatureData>();
}

void S_OneTimeReports::OnUpdate() {
  SwitchOn(false);
  const DiContext& services = ServicesOf(GetWorld());
  const AnalyticsController& analytics = services.Need<AnalyticsController>();
  ClientSaveManager& saves = services.Need<ClientSaveManager>();
  const int questId = GetActiveQuestLocator(GetWorld()).GlobalIdxForAnalytics;
  ReportTimeRift(analytics, saves, GetWorld().Single<C_TimeRiftFeatureData>().RestartAmount, questId);
  ReportTestGroups(analytics, saves, questId);
}

}  // namespace Varnholt::Client
