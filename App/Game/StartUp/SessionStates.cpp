#include "App/Adapter/NetworkAdapterFactory.h"
#include "App/Client/Input/InputManager.h"
#include "App/Client/LoadingScreen/LoadingAnalyticsManager.h"
#include "App/Client/LoadingScreen/LoadingScreenManager.h"
#include "App/Client/Scenarios/ScenarioManager.h"
#include "App/Client/Session/ClientGameManager.h"
#include "App/Client/Session/ClientGameStates.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Common/Events/EventManager.h"
#include "App/Common/Events/SessionEvents.h"
#include "App/Common/Messages/SessionMessages.h"
#include "App/Game/CloudSaves/CloudSaveManager.h"
#include "App/Game/StartUp/GameStates.h"
#include "App/Server/Saves/StorageManager.h"
#include "Engine/App/Application.h"

// The states from the choice of the save to play.
namespace Varnholt {

using namespace Common;
using namespace Client;

namespace {

class RemoteStorageState final : public GameState {
  void OnEnter() override {
    _configured = ManagerFactory::Get<ClientEventManager>().Subscribe<RemoteStorageConfiguredEvent>(
        [this](const RemoteStorageConfiguredEvent&) { Finish(); });
    ManagerFactory::Get<CloudSaveManager>().Configure();
  }
  void OnExit() override {
    _configured = {};
    auto& analytics = ManagerFactory::Get<LoadingAnalyticsManager>();
    analytics.SendAnalyticsEvent("Loading_RemoteStorageConfigureState");
    analytics.SendAnalyticsEvent("Loading_AfterFetchDataState");
  }

  Engine::Subscription _configured;
};

class ConnectToServerState final : public GameState {
  void OnEnter() override {
    auto& road = ManagerFactory::Get<NetworkAdapterFactory>();
    _accepting = road.ServerAdapter().OnConnectRequested.Subscribe(
        [&road] { road.ServerAdapter().ServerSendMessage(ConnectionEstablishedNetworkMessage{}); });
    _established = road.ClientDispatcher().Subscribe<ConnectionEstablishedNetworkMessage>(
        [this](const Borrowed<ConnectionEstablishedNetworkMessage>&) {
          ManagerFactory::Get<LoadingScreenManager>().AddProgress(0.2f, 0.1f);
          Finish();
        });
    road.ClientAdapter().Connect();
  }
  void OnExit() override {
    _accepting = {};
    _established = {};
  }

  Engine::Subscription _accepting, _established;
};

}  // namespace

void GameSessionState::OnEnter() {
  _save.Open([this] { StartSession(); });
}

void GameSessionState::LoadOtherSave() {
  // Before the first session, the save itself was what kept the game from going on.
  if (!_client) return OnEnter();
  _save.Open([this] {
    _isPaused = false;
    ManagerFactory::Get<ClientGameManager>().RequestToLoadSave();
  });
}

void GameSessionState::StartSession() {
  ManagerFactory::Get<InputManager>().GetJoystick()->PlayHint(
      !ManagerFactory::Get<Server::StorageManager>().IsPlayerDataRestoredFromSave());
  _client = std::make_unique<ClientGameFSM>();
  ManagerFactory::Get<ClientGameManager>().SetSession(_client.get());
  _server = std::make_unique<Server::ServerGameFSM>();
  // The server starts first, so that it hears the client's first request.
  _server->Init();
  _client->Init();
}

void GameSessionState::OnLogic() {
  if (!_client) return;
  _saveWarning.OnFrame();
  if (_isPaused) return;
  FollowClock();
  _server->OnLogic();
  _client->OnLogic();
}

// When the device's clock is set back, what has begun since lies in the future, and what waits for it would
// wait for ever. Reading the save again brings its times in order.
void GameSessionState::FollowClock() {
  constexpr double SmallCorrection = 60;
  const Engine::DateTime now = Engine::Application::Current().GetClock().UtcNow();
  const Engine::DateTime before = std::exchange(_lastTime, now);
  if (now.AddSeconds(SmallCorrection) < before) ManagerFactory::Get<ClientGameManager>().RequestToLoadSave();
}

bool GameSessionState::IsQuiet() const {
  return Engine::Application::Current().GetWorlds().Find("ClientWorld") &&
         !ManagerFactory::Get<ScenarioManager>().HasActiveScenarios() &&
         ManagerFactory::Get<UIManager>().Windows.OpenedCount() == 0;
}

void GameSessionState::Pause() {
  if (!_client) return;
  _isPaused = true;
  if (auto* const play = dynamic_cast<ClientPlayGameState*>(_client->ActiveState())) play->Pause();
  _server->Pause();
}

void GameSessionState::Unpause() {
  _isPaused = false;
  if (!_client) return OnEnter();
  if (auto* const play = dynamic_cast<ClientPlayGameState*>(_client->ActiveState())) play->Unpause();
  _server->Unpause();
}

std::unique_ptr<GameFSM::State> MakeRemoteStorageState() {
  return std::make_unique<RemoteStorageState>();
}
std::unique_ptr<GameFSM::State> MakeConnectToServerState() {
  return std::make_unique<ConnectToServerState>();
}
std::unique_ptr<GameFSM::State> MakeGameSessionState() {
  return std::make_unique<GameSessionState>();
}

}  // namespace Varnholt
