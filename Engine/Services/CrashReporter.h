#pragma once

#include <string>
#include <string_view>

namespace Engine {

// Collects reports of crashes. Called from any thread; must not write to the log.
class CrashReporter {
 public:
  virtual ~CrashReporter() = default;

  // Whether an exception that nobody handles counts as a crash.
  virtual void ReportUncaught(bool isOn) = 0;
  // Shown with every report from now on.
  virtual void SetKey(const std::string& name, const std::string& value) = 0;
  virtual void AddLine(std::string_view line) = 0;
  // An error that the game has survived.
  virtual void ReportError(std::string_view message) = 0;
};

}  // namespace Engine
