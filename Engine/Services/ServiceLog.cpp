#include "Engine/Services/ServiceLog.h"

namespace Engine {
namespace {

constexpr size_t MostKept = 1000;

}  // namespace

ServiceLog::ServiceLog(const std::filesystem::path& file) {
  if (!file.empty()) _file.open(file);
}

void ServiceLog::SetTime(DateTime now) {
  const std::lock_guard guard(_lock);
  _now = now;
}

void ServiceLog::Write(const std::string& operation, JsonValue::Object parameters) {
  const std::lock_guard guard(_lock);
  const size_t point = operation.find('.');
  const JsonValue entry = JsonValue::Object{{"time", ToIsoText(_now)},
                                            {"service", operation.substr(0, point)},
                                            {"call", operation.substr(point + 1)},
                                            {"parameters", std::move(parameters)}};
  _latest.push_back({operation, PrintJson(entry)});
  if (_latest.size() > MostKept) _latest.pop_front();
  if (_file.is_open()) _file << _latest.back().Line << std::endl;
}

std::vector<std::string> ServiceLog::Lines(const std::string& operation) const {
  const std::lock_guard guard(_lock);
  std::vector<std::string> lines;
  for (const Entry& entry : _latest) {
    if (entry.Operation == operation || entry.Operation.starts_with(operation + ".")) {
      lines.push_back(entry.Line);
    }
  }
  return lines;
}

}  // namespace Engine
