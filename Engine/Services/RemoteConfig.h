#pragma once

#include <string>

#include "Engine/Core/Future.h"
#include "Engine/Core/OrderedMap.h"
#include "Engine/Records/Enum.h"

namespace Engine {

DESCRIBED_ENUM(RemoteConfigStatus, Pending, Success, Failure);

// Values that a server may change after the game was released, as texts.
class RemoteConfig {
 public:
  using Values = OrderedMap<std::string, std::string>;

  virtual ~RemoteConfig() = default;

  // What holds as long as the server says nothing else.
  virtual Future<Done> SetDefaults(Values defaults) = 0;
  // Values that were fetched at most so many seconds ago are taken again.
  virtual Future<Done> Fetch(double oldestSeconds) = 0;
  virtual RemoteConfigStatus LastFetchStatus() const = 0;
  // From now on the fetched values are the active ones, also after the next start, until others are
  // activated.
  virtual Future<Done> Activate() = 0;
  // Defaults included, always in the same order.
  virtual const Values& ActiveValues() const = 0;
};

}  // namespace Engine
