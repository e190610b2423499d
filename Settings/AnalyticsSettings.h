#pragma once

namespace Engine {
class Record;
}

namespace Varnholt::Common {

// Events that tell how the game is played.
struct AnalyticsSettings {
  static const Engine::Record& Description();

  // Whether they stand in the log, and whether the services hear of them.
  bool BuildLogs = false;
  bool SendEvents = false;
};

}  // namespace Varnholt::Common
