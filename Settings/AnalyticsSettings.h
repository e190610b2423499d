#pragma once

namespace Engine {
class Record;
}

namespace Varnholt::Common {

struct AnalyticsSettings {
  static const Engine::Record& Description();

  // Whether events stand in the log, and whether the services hear of them.
  bool BuildLogs = false;
  bool SendEvents = false;
};

}  // namespace Varnholt::Common
