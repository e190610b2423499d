#pragma once

#include "KW/Logger/ModuleLogger.h"

namespace Engine {
class Record;
}

namespace KW {

// What the library's own log tells, beside what the game logs about its events.
struct KWAnalyticsSettings {
  static const Engine::Record& Description();

  bool LogEnabled = true;
  Engine::LogSeverity LogLevel = Engine::LogSeverity::Error;

  // From here on the library logs like this.
  void Apply() const;
};

// The log of all adapters together.
ModuleLogger& AnalyticsLogger();

}  // namespace KW
