#pragma once

#include <memory>
#include <string>

#include "Engine/Records/Enum.h"
#include "Engine/Services/CrashReporter.h"

namespace Varnholt::Common {

// What this installation is called elsewhere: at the sign-in, the attribution and the analytics.
DESCRIBED_ENUM(GameKeyType, Language = 1, FB_id = 2, Adid = 3, DTD_id = 4);

// Hands the log and the game's keys to the crash reporting service, which gets a report of each error once.
// Until it is ready, lines are lost to it and keys wait.
class CrashReports {
 public:
  // Null: from now on there is no service.
  static void SetService(std::shared_ptr<Engine::CrashReporter> service);
  static void SetKey(GameKeyType key, const std::string& value);
  // How log lines name a user or a device, since they leave it: enough to tell two apart, too little to know
  // whose it is.
  static std::string Shorten(const std::string& id) { return id.substr(0, 6) + "..."; }
};

}  // namespace Varnholt::Common
