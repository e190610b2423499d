#pragma once

#include "Engine/Core/StateMachine.h"

namespace Varnholt::Server {

enum class ServerGameFSMStateTypes { WaitingGameSessionRequest, GameProcess, PrepareForTimeRift };
enum class ServerGameFSMTriggerTypes { GameSessionRequested, WaitGameSessionRequest, PrepareForTimeRift };

// The server's half of a session. It waits for the client to ask for a map, plays it until the client leaves,
// and makes a new save when a time-rift run begins. All of it happens as messages arrive.
class ServerGameFSM final
    : public Engine::TriggerMachine<ServerGameFSMStateTypes, ServerGameFSMTriggerTypes> {
 public:
  ServerGameFSM();

  // The world rests while the player signs in.
  void Pause();
  void Unpause();
};

}  // namespace Varnholt::Server
