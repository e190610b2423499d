#pragma once

#include "App/Common/Messages/Message.h"
#include "Engine/Records/Enum.h"

namespace Varnholt::Common {

// Hexes and other things that are hidden or locked at first.

struct LockableShowNetworkMessage {
  static constexpr Side ReceivedBy = Side::Client;
  static const Engine::Record& Description();
  int EntityId = Unset;
};
struct LockableUnlockNetworkMessage {
  static constexpr Side ReceivedBy = Side::Client;
  static const Engine::Record& Description();
  int EntityId = Unset;
};
// The player has seen the hex rise.
struct UnlockHexWithAnimationCompleteNetworkMessage {
  static constexpr Side ReceivedBy = Side::Server;
  static const Engine::Record& Description();
  int EntityId = Unset;
};

DESCRIBED_ENUM(LockableObjectSpawnerState, None = 0, Active = 1, Deactivated = 2);

// A cage with a monster. The monster comes out as soon as the cage is on the map, and rises again after each
// death until the cage is unlocked.
struct ChangeLockableObjectSpawnerStateNetworkMessage {
  static constexpr Side ReceivedBy = Side::Client;
  static const Engine::Record& Description();
  int EntityId = Unset;
  LockableObjectSpawnerState State = LockableObjectSpawnerState::None;
  // Named when the spawner becomes active.
  int MonsterEntityId = Unset;
};

}  // namespace Varnholt::Common
