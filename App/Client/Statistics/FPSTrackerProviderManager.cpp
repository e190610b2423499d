/*
 * Puts an FPSTracker into the scene and gives it one timer for each report not sent yet. When a
 * timer comes due, its callback sends the tracker's averages and then saves a flag, which keeps
 * later starts from sending that report again. Reset destroys the tracker, and the timers that
 * still wait go with it.
 */
#include "App/Client/Statistics/FPSTrackerProviderManager.h"

#include "App/Client/Saves/ClientSaveManager.h"
#include "Engine/App/Application.h"
#include "ThirdPartyIntegration/Analytics/AnalyticsController.h"
#include "ThirdPartyIntegration/Analytics/ApplicationAnalytics.h"

namespace Varnholt::Client {
namespace {

struct Report {
  double Seconds;
  ClientSaveType SentFlag;
  const char* EventName;
};
// All three draw on the same 1024 samples: at 60 frames a second the 15 second report covers about
// 900 frames, the 120 second one only the latest 17 seconds.
constexpr Report Reports[] = {{15, ClientSaveType::FPS15, "fps_15s"},
                              {30, ClientSaveType::FPS30, "fps_30s"},
                              {120, ClientSaveType::FPS, "FPS"}};

}  // namespace

void FPSTrackerProviderManager::Initialize(ClientSaveManager& saveManager,
                                           const Common::AnalyticsController& analyticsController) {
  _tracker = Engine::Application::Current().GetScene().Root().AddChild("FPSTracker").Add<FPSTracker>();
  for (const Report& report : Reports) {
    if (saveManager.HasKey(report.SentFlag)) continue;
    // The report may be captured by reference because Reports has static storage.
    _tracker->AddTimer(report.Seconds, [this, &report, &saveManager, &analyticsController] {
      analyticsController.SendEvent(
          Common::TrackFPSParamContainer{.FPSTrackEvent = report.EventName,
                                         .Average = _tracker->AverageFPS(),
                                         .OnePercent = _tracker->OnePercentFPS(),
                                         .ZeroOnePercent = _tracker->Zero1PercentFps()});
      saveManager.Save(report.SentFlag, 1);
    });
  }
}

void FPSTrackerProviderManager::Reset() {
  if (_tracker) _tracker->Object().Destroy();
  _tracker = nullptr;
}

}  // namespace Varnholt::Client
