#pragma once

#include "App/Game/CloudSaves/CloudSaveManager.h"
#include "Engine/Core/StateMachine.h"

namespace Varnholt {

// The states in the order of a start; the last one is never left.
enum class GameFSMStateTypes {
  CheckLocalization,
  CheckInternet,
  WaitForAds,
  RemoteConfig,
  ApplicationVersion,
  RemoteStorage,
  ConnectToServer,
  GameSession,
};

// The application from its start to the session. Every state waits for one thing and then finishes, some
// while they are entered. The order of the states is the order of the start.
class GameFSM final : public Engine::TriggerMachine<GameFSMStateTypes, GameFSMStateTypes>,
                      public IPausableGame {
 public:
  GameFSM();

  // Delivers the messages of both sides, the client's first, then runs the active state.
  void OnLogic() override;

  bool IsQuiet() const override;
  // These three do nothing before the session.
  void Pause() override;
  void Unpause() override;
  void LoadOtherSave() override;
};

}  // namespace Varnholt
