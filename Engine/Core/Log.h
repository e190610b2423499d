#pragma once

#include <fmt/core.h>

#include <exception>
#include <functional>
#include <string>
#include <string_view>

#include "Engine/Core/Subscription.h"

namespace Engine {

// The numbers are those of the game's log settings.
enum class LogSeverity { Error = 0, Assert = 1, Warning = 2, Info = 3, Exception = 4 };

struct LogEntry {
  LogSeverity Severity;
  std::string Text;
};

// Where every line goes: to the console and to all who listen. May be used from any thread.
class Log {
 public:
  static void Write(LogSeverity severity, std::string_view text);

  template <class... Args>
  static void Info(fmt::format_string<Args...> format, Args&&... args) {
    Write(LogSeverity::Info, fmt::format(format, std::forward<Args>(args)...));
  }
  template <class... Args>
  static void Warning(fmt::format_string<Args...> format, Args&&... args) {
    Write(LogSeverity::Warning, fmt::format(format, std::forward<Args>(args)...));
  }
  template <class... Args>
  static void Error(fmt::format_string<Args...> format, Args&&... args) {
    Write(LogSeverity::Error, fmt::format(format, std::forward<Args>(args)...));
  }

  // Hears every line until the subscription ends; called on the thread that writes, one line at a time.
  [[nodiscard]] static Subscription Listen(std::function<void(const LogEntry&)> listener);
};

// Runs `action`; an exception ends it, is logged with the owner's name, and goes no further. Everything that
// the frame calls back runs inside one of these, so that one fault never takes the rest of the frame with it.
// Returns whether the action came to its end.
bool Guard(std::string_view owner, const std::function<void()>& action);

// Logs the exception being handled. For use in a catch block that needs more than Guard does.
void LogCurrentException(std::string_view owner);

}  // namespace Engine
