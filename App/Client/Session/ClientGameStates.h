#pragma once

#include "App/Client/Session/ClientGameFSM.h"
#include "Engine/Core/Subscription.h"

namespace Varnholt::Client {

// The states of a session, in the order of a map load. What each does stands in its .cpp.
std::unique_ptr<ClientGameFSM::State> MakeUpdateWorldDataState();
std::unique_ptr<ClientGameFSM::State> MakePrepareLocalizationState();
std::unique_ptr<ClientGameFSM::State> MakePrepareMapResourcesState();
std::unique_ptr<ClientGameFSM::State> MakeBuildGameDataState();
std::unique_ptr<ClientGameFSM::State> MakeBuildMapState();
std::unique_ptr<ClientGameFSM::State> MakeInitializeWorkState();

// Plays, from the server's answer until the player leaves the map.
class ClientPlayGameState final : public ClientGameFSM::State {
 public:
  // The world rests while the player signs in.
  void Pause();
  void Unpause();

 private:
  void OnEnter() override;
  void OnLogic() override;
  void OnExit() override;

  void StartPlaying();
  void ReportFailures();
  void ReportStart();

  Engine::Subscription _unpaused;
};

std::unique_ptr<ClientGameFSM::State> MakeResetCurrentGameSessionState();
std::unique_ptr<ClientGameFSM::State> MakePrepareForTimeRiftState();

}  // namespace Varnholt::Client
