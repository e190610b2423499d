#pragma once

#include <string>
#include <string_view>

#include "Engine/Core/Log.h"
#include "Engine/Records/Enum.h"

namespace Engine {

// The names of the severities, so that settings can say how much is logged.
inline const EnumNames& DescribeEnum(LogSeverity) {
  static const EnumNames names("LogSeverity", "Error, Assert, Warning, Info, Exception");
  return names;
}

}  // namespace Engine

namespace KW {

// The log of one library, which can be made silent without touching the game's own. Each library has one
// object of it and lets its settings choose what gets through.
class ModuleLogger {
 public:
  // Stands before every line as it is: "[KWNotifications] ".
  explicit ModuleLogger(std::string prefix) : _prefix(std::move(prefix)) {}

  bool LogEnabled = true;
  // The least severe lines that are written. Plain lines need exactly `Info`.
  Engine::LogSeverity LogLevel = Engine::LogSeverity::Error;

  void Log(std::string_view message) const {
    if (LogLevel == Engine::LogSeverity::Info) Write(Engine::LogSeverity::Info, message);
  }
  void LogWarning(std::string_view message) const {
    if (LogLevel >= Engine::LogSeverity::Warning) Write(Engine::LogSeverity::Warning, message);
  }
  void LogError(std::string_view message) const { Write(Engine::LogSeverity::Error, message); }
  // Written even when the log is off.
  void LogException(const std::exception& exception) const {
    Engine::Log::Write(Engine::LogSeverity::Exception, exception.what());
  }

 private:
  void Write(Engine::LogSeverity severity, std::string_view message) const {
    if (LogEnabled) Engine::Log::Write(severity, _prefix + std::string(message));
  }

  std::string _prefix;
};

}  // namespace KW
