#pragma once

#include "KW/Analytics/AbstractAnalyticsController.h"

namespace KW {

struct ManualSessionAnalyzeModuleSettings {
  // How often the owner of the module should report, and after which pause a session counts as a new one.
  float HeartbitIntervalSeconds = 5;
  float RestartTimeSeconds = 30;
  std::string GoBackgroundEvent = "game.background";
  std::string RestartEvent = "game.restart";
  std::string HeartbitEvent = "game.heartbit";
};

// Reports sessions when its owner says so.
class ManualSessionAnalyzeModule {
 public:
  ManualSessionAnalyzeModule(const AbstractAnalyticsController<IAnalyticsAdapter>& analyticsController,
                             ManualSessionAnalyzeModuleSettings settings)
      : _analyticsController(analyticsController), _settings(std::move(settings)) {}

  void GameBackground() const { _analyticsController.SendCustomEvent(_settings.GoBackgroundEvent); }
  void GameRestart() const { _analyticsController.SendCustomEvent(_settings.RestartEvent); }
  void SessionHeartbeat() const { _analyticsController.SendCustomEvent(_settings.HeartbitEvent); }

 private:
  const AbstractAnalyticsController<IAnalyticsAdapter>& _analyticsController;
  ManualSessionAnalyzeModuleSettings _settings;
};

}  // namespace KW
