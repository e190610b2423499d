#pragma once

#include "KW/Analytics/AbstractAnalyticsController.h"

namespace KW {

// An adapter that tells the log what it does. The lines are seen when the analytics' log level is `Info`.
class AbstractAdapter : public IAnalyticsAdapter {
 protected:
  static void Log(std::string_view message) { AnalyticsLogger().Log(message); }
  // "12.345:678 moved params : map=lab": seconds and frames since the start, and the event.
  static std::string GetEventLogString(const std::string& eventName, const AnalyticsParameters& parameters);
};

}  // namespace KW
