#include "KW/Analytics/KWAnalyticsSettings.h"

#include "Engine/Records/Record.h"

namespace KW {

DESCRIBE(KWAnalyticsSettings, LogEnabled, LogLevel);

void KWAnalyticsSettings::Apply() const {
  AnalyticsLogger().LogEnabled = LogEnabled;
  AnalyticsLogger().LogLevel = LogLevel;
}

ModuleLogger& AnalyticsLogger() {
  static ModuleLogger logger("[KWAnalytics] ");
  return logger;
}

}  // namespace KW
