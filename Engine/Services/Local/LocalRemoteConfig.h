#pragma once

#include "Engine/App/ApplicationInfo.h"
#include "Engine/Core/Clock.h"
#include "Engine/Services/RemoteConfig.h"
#include "Engine/Services/ServiceCalls.h"

namespace Engine {

// Takes the values from the file that the program was started with, an object of JSON: what is no text
// becomes the text of its JSON. Operations: SetDefaults, Fetch (gives another file), Activate.
class LocalRemoteConfig final : public RemoteConfig {
 public:
  LocalRemoteConfig(ServiceCalls& calls, const Clock& clock, const ApplicationInfo& info)
      : _calls(calls), _clock(clock), _info(info) {}

  Future<Done> SetDefaults(Values defaults) override;
  Future<Done> Fetch(double oldestSeconds) override;
  RemoteConfigStatus LastFetchStatus() const override { return _status; }
  Future<Done> Activate() override;
  const Values& ActiveValues() const override { return _active; }

 private:
  void Merge();

  ServiceCalls& _calls;
  const Clock& _clock;
  const ApplicationInfo& _info;
  RemoteConfigStatus _status = RemoteConfigStatus::Pending;
  double _fetchedAt = 0;
  Values _defaults;
  Values _fetched;
  Values _activated;
  Values _active;
};

}  // namespace Engine
