#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "Engine/Records/Enum.h"

namespace Varnholt::Common {

// The service that collects crash reports. Called from any thread; must not write to the log.
class ICrashReporter {
 public:
  virtual ~ICrashReporter() = default;

  // Shown with every report from now on.
  virtual void SetKey(const std::string& name, const std::string& value) = 0;
  virtual void AddLine(std::string_view line) = 0;
  // An error that the game has survived.
  virtual void ReportError(std::string_view message) = 0;
};

// What this installation is called elsewhere: at the sign-in, the attribution and the analytics.
DESCRIBED_ENUM(GameKeyType, Language = 1, FB_id = 2, Adid = 3, DTD_id = 4);

// Hands the log and the game's keys to the service. Until it is ready, lines are lost to it and keys wait.
class CrashReports {
 public:
  // None: from now on there is no service.
  static void SetService(std::shared_ptr<ICrashReporter> service);
  static void SetKey(GameKeyType key, const std::string& value);
};

}  // namespace Varnholt::Common
