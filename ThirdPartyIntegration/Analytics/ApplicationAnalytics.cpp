#include "ThirdPartyIntegration/Analytics/ApplicationAnalytics.h"

namespace Varnholt::Common {

AnalyticsEvent GameApplicationStartedParamContainer::GetEvent() const {
  return {"GameAppStarted",
          {{"BuildType", "PROD"},
           {"OsVersion", OperatingSystem.substr(0, OperatingSystem.find('/'))},
           {"processor_type", Is64Bit ? "ARM64" : "ARM7"}}};
}

AnalyticsEvent FirstBuildNumberParamContainer::GetEvent() const {
  return {"FirstBuildNumber", {{"FirstBuildNumber", FirstBuildNumber}}};
}

AnalyticsEvent AppLaunchedByPushParamContainer::GetEvent() const {
  return {"AppLaunchedByPush", {{"pushId", PushId}}};
}

AnalyticsEvent ABTestGroupParamContainer::GetEvent() const {
  return {"a_b_test_group", {{"QuestId", QuestId}, {"test_group", GroupName}, {"test_name", TestName}}};
}

AnalyticsEvent LoadingEventParamContainer::GetEvent() const {
  return {EventType,
          {{"LoadingDuration", DurationInMs},
           {"FirstStart", FirstStart ? "true" : "false"},
           {"LoadingType", LoadingType}}};
}

AnalyticsEvent LoadingScreenExitParamContainer::GetEvent() const {
  return {"LoadingScreenExit", {{"Time", LoadingDuration}, {"LoadingType", LoadingType}}};
}

AnalyticsEvent MapIdParamContainer::GetEvent() const {
  return {EventType, {{"MapId", MapId}}};
}

AnalyticsEvent TrackFPSParamContainer::GetEvent() const {
  return {FPSTrackEvent,
          {{"average", Average}, {"one percent", OnePercent}, {"zero one percent", ZeroOnePercent}}};
}

}  // namespace Varnholt::Common
