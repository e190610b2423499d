#include "App/Common/Logging/CrashReports.h"

#include <map>
#include <mutex>
#include <set>

#include "Engine/Core/Log.h"

namespace Varnholt::Common {
namespace {

std::mutex Lock;
std::map<GameKeyType, std::string> Keys;
std::shared_ptr<Engine::CrashReporter> Service;
Engine::Subscription LogLines;

bool IsError(const Engine::LogEntry& entry) {
  return entry.Severity == Engine::LogSeverity::Error || entry.Severity == Engine::LogSeverity::Exception;
}

}  // namespace

void CrashReports::SetService(std::shared_ptr<Engine::CrashReporter> service) {
  const std::lock_guard guard(Lock);
  Service = std::move(service);
  LogLines = {};
  if (!Service) return;
  for (const auto& [key, value] : Keys) Service->SetKey(Engine::EnumName(key), value);
  LogLines = Engine::Log::Listen(
      [service = Service, reported = std::set<std::string>()](const Engine::LogEntry& entry) mutable {
        // A phone that is full says so every ten seconds.
        if (IsError(entry) && reported.insert(entry.Text).second) service->ReportError(entry.Text);
        service->AddLine(entry.Text);
      });
}

void CrashReports::SetKey(GameKeyType key, const std::string& value) {
  const std::lock_guard guard(Lock);
  Keys[key] = value;
  if (Service) Service->SetKey(Engine::EnumName(key), value);
}

}  // namespace Varnholt::Common
