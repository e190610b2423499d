#pragma once

#include <string_view>

#include "Engine/Core/Log.h"

namespace Varnholt::Common {

// The game's lines in the log, each with a tag that tells who writes: "[Teleports] message: No hex for 3_4".
class EngineLoggerUtils {
 public:
  template <class... Args>
  static void Info(std::string_view tag, fmt::format_string<Args...> text, Args&&... args) {
    Write(Engine::LogSeverity::Info, tag, fmt::format(text, std::forward<Args>(args)...));
  }
  template <class... Args>
  static void Warning(std::string_view tag, fmt::format_string<Args...> text, Args&&... args) {
    Write(Engine::LogSeverity::Warning, tag, fmt::format(text, std::forward<Args>(args)...));
  }
  template <class... Args>
  static void Error(std::string_view tag, fmt::format_string<Args...> text, Args&&... args) {
    Write(Engine::LogSeverity::Error, tag, fmt::format(text, std::forward<Args>(args)...));
  }

 private:
  static void Write(Engine::LogSeverity severity, std::string_view tag, std::string_view text) {
    Engine::Log::Write(severity, fmt::format("[{}] message: {}", tag, text));
  }
};

}  // namespace Varnholt::Common
