#include "Engine/Services/Local/LocalRemoteConfig.h"

#include "Engine/Records/Json.h"

namespace Engine {
namespace {

RemoteConfig::Values ReadValues(const std::filesystem::path& usualFile, const std::filesystem::path& other) {
  const std::filesystem::path& file = other.empty() ? usualFile : other;
  RemoteConfig::Values values;
  if (file.empty()) return values;
  const JsonValue json = ParseJsonFile(file);
  for (const auto& [name, value] : json.Members()) {
    const std::string* const text = value.As<std::string>();
    values[name] = text ? *text : PrintJson(value);
  }
  return values;
}

}  // namespace

Future<Done> LocalRemoteConfig::SetDefaults(Values defaults) {
  JsonValue::Object parameters;
  for (const auto& [name, value] : defaults) parameters.emplace_back(name, value);
  return _calls.Answer<Done>("RemoteConfig.SetDefaults", {{"values", parameters}},
                             [this, defaults = std::move(defaults)](const std::string&) {
                               _defaults = defaults;
                               Merge();
                               return Done();
                             });
}

Future<Done> LocalRemoteConfig::Fetch(double oldestSeconds) {
  const bool isFresh =
      _status == RemoteConfigStatus::Success && _clock.SecondsSinceStart() - _fetchedAt <= oldestSeconds;
  if (!isFresh) _status = RemoteConfigStatus::Pending;
  const Promise<Done> promise(_calls.GetMainThread());
  const auto end = [this, promise, isFresh](const Outcome<std::string>& answer) {
    if (isFresh) return promise.Succeed({});
    _status = RemoteConfigStatus::Failure;
    if (!answer) return promise.Fail(answer.Error);
    try {
      _fetched = ReadValues(_info.RemoteConfig, *answer.Value);
    } catch (const std::exception& error) {
      return promise.Fail(error.what());
    }
    _status = RemoteConfigStatus::Success;
    _fetchedAt = _clock.SecondsSinceStart();
    promise.Succeed({});
  };
  _calls.Begin("RemoteConfig.Fetch", {{"oldestSeconds", oldestSeconds}}, end);
  return promise.GetFuture();
}

Future<Done> LocalRemoteConfig::Activate() {
  return _calls.Answer<Done>("RemoteConfig.Activate", {}, [this](const std::string&) {
    _activated = _fetched;
    Merge();
    return Done();
  });
}

void LocalRemoteConfig::Merge() {
  _active = _defaults;
  for (const auto& [name, value] : _activated) _active[name] = value;
}

}  // namespace Engine
