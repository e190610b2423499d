#pragma once

namespace Varnholt::Common {

// The client's world has been updated for the first time.
struct FirstCycleFinishedEvent {};
struct UnpauseGameplayEvent {};

// The player signed in to or out of the cloud save.
struct LoggedInEvent {};
struct LoggedOutEvent {};
struct RemoteStorageConfiguredEvent {
  // The save is another one now; a running game has to load it.
  bool NeedReset = false;
};

}  // namespace Varnholt::Common
