#pragma once

#include <memory>
#include <string>

#include "Engine/Records/Enum.h"
#include "Engine/Services/CrashReporter.h"

namespace Varnholt::Common {

// What this installation is called elsewhere: at the sign-in, the attribution and the analytics.
DESCRIBED_ENUM(GameKeyType, Language = 1, FB_id = 2, Adid = 3, DTD_id = 4);

// Hands the log and the game's keys to the service. Until it is ready, lines are lost to it and keys wait.
class CrashReports {
 public:
  // None: from now on there is no service.
  static void SetService(std::shared_ptr<Engine::CrashReporter> service);
  static void SetKey(GameKeyType key, const std::string& value);
};

}  // namespace Varnholt::Common
