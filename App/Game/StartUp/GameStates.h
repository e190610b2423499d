#pragma once

#include <memory>

#include "App/Client/Session/ClientGameFSM.h"
#include "App/Game/StartUp/GameFSM.h"
#include "App/Game/StartUp/SaveOpening.h"
#include "App/Game/StartUp/SaveWarning.h"
#include "App/Server/Session/ServerGameFSM.h"

namespace Varnholt {

// The steps of a start. What each does stands in its .cpp.
class GameState : public GameFSM::State {
 protected:
  // Goes on with the next step. Once this one has been left, it does nothing.
  void Finish() { Machine().Trigger(Id()); }
};

std::unique_ptr<GameFSM::State> MakeCheckLocalizationState();
std::unique_ptr<GameFSM::State> MakeCheckInternetState();
std::unique_ptr<GameFSM::State> MakeWaitForAdsState();
std::unique_ptr<GameFSM::State> MakeRemoteConfigState();
std::unique_ptr<GameFSM::State> MakeApplicationVersionState();
std::unique_ptr<GameFSM::State> MakeRemoteStorageState();
std::unique_ptr<GameFSM::State> MakeConnectToServerState();
std::unique_ptr<GameFSM::State> MakeGameSessionState();

// Runs both halves of the session, the server's first.
class GameSessionState final : public GameState {
 public:
  bool IsQuiet() const;
  void Pause();
  void Unpause();
  void LoadOtherSave();

 private:
  void OnEnter() override;
  void OnLogic() override;

  void StartSession();
  void FollowClock();

  SaveOpening _save;
  // The game rests while the player chooses a save.
  bool _isPaused = false;
  SaveWarning _saveWarning;
  // When the last frame was, in UTC.
  Engine::DateTime _lastTime;
  std::unique_ptr<Client::ClientGameFSM> _client;
  std::unique_ptr<Server::ServerGameFSM> _server;
};

}  // namespace Varnholt
