#include "Engine/Core/Log.h"

#include <cstdio>
#include <mutex>

#include "Engine/Core/Signal.h"

namespace Engine {
namespace {

struct Listeners {
  std::recursive_mutex Lock;
  Signal<LogEntry> Written{"Log"};
};

Listeners& AllListeners() {
  static Listeners listeners;
  return listeners;
}

}  // namespace

void Log::Write(LogSeverity severity, std::string_view text) {
  Listeners& listeners = AllListeners();
  const std::lock_guard guard(listeners.Lock);
  // Not fmt::print, which throws when the disk that takes the output is full.
  const std::string line = std::string(text) + '\n';
  std::fwrite(line.data(), 1, line.size(), stderr);
  listeners.Written.Publish({severity, std::string(text)});
}

Subscription Log::Listen(std::function<void(const LogEntry&)> listener) {
  Listeners& listeners = AllListeners();
  const std::lock_guard guard(listeners.Lock);
  return listeners.Written.Subscribe(std::move(listener));
}

bool Guard(std::string_view owner, const std::function<void()>& action) {
  try {
    action();
    return true;
  } catch (...) {
    LogCurrentException(owner);
    return false;
  }
}

void LogCurrentException(std::string_view owner) {
  try {
    throw;
  } catch (const std::exception& error) {
    Log::Write(LogSeverity::Exception, fmt::format("[{}] {}", owner, error.what()));
  } catch (...) {
    Log::Write(LogSeverity::Exception, fmt::format("[{}] an exception of an unknown kind", owner));
  }
}

}  // namespace Engine
