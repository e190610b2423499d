#pragma once

#include "App/Common/Services/ManagerFactory.h"

namespace Varnholt::Common {

// What the player's device counts, for reports of the server.
class IPlayTimes {
 public:
  virtual ~IPlayTimes() = default;

  // The first start ever is session 0.
  virtual int SessionId() const = 0;
  // Whole seconds.
  virtual int InGameTime() const = 0;
  virtual int RaidDuration() const = 0;

  // The last save knows of more time in the game: the device had no time to count it before it ended.
  virtual void Remember(int inGameTime) = 0;
};

// Null on a server without a player of its own.
struct PlayTimesAccess final : IManager {
  IPlayTimes* Times = nullptr;
};

}  // namespace Varnholt::Common
