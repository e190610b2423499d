#include "App/Adapter/NetworkAdapterFactory.h"
#include "App/Client/Input/InputManager.h"
#include "App/Client/LoadingScreen/LoadingAnalyticsManager.h"
#include "App/Client/LoadingScreen/LoadingScreenManager.h"
#include "App/Client/Localization/LocalizationManager.h"
#include "App/Client/Session/ClientGameManager.h"
#include "App/Client/Session/ClientGameStates.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Client/Windows/WarningPopupWithConfirmation.h"
#include "App/Common/Events/EventManager.h"
#include "App/Common/Events/SessionEvents.h"
#include "App/Common/Messages/SessionMessages.h"
#include "App/Game/CloudSaves/CloudSaveManager.h"
#include "App/Game/StartUp/GameStates.h"
#include "App/Server/Migrations/MigrationManager.h"
#include "App/Server/Saves/StorageManager.h"

// From the choice of the save to play.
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
  OpenSave([this] { StartSession(); });
}

void GameSessionState::LoadOtherSave() {
  OpenSave([] { ManagerFactory::Get<ClientGameManager>().RequestToMoveToAnotherMap({}, std::nullopt); });
}

void GameSessionState::OpenSave(std::function<void()> opened) {
  // Never with an empty save in place of one that cannot be read now.
  bool canBePlayed = false;
  Engine::Guard("Save", [&] {
    ManagerFactory::Get<Server::StorageManager>().InitStorage();
    canBePlayed = ManagerFactory::Get<Server::MigrationManager>().TryMigrate();
  });
  if (canBePlayed) return opened();
  const auto& localization = ManagerFactory::Get<LocalizationManager>();
  ManagerFactory::Get<UIManager>().Windows.Open<WarningPopupWithConfirmation>(
      {.Title = localization.GetUIText("error"),
       .Text = localization.GetUIText("save_open_fail_message"),
       .Answers = {{localization.GetUIText("try_again_button"),
                    [this, opened = std::move(opened)] { OpenSave(opened); }}},
       .CanBeDismissed = false});
}

void GameSessionState::StartSession() {
  ManagerFactory::Get<InputManager>().GetJoystick()->PlayHint(
      !ManagerFactory::Get<Server::StorageManager>().IsPlayerDataRestoredFromSave());
  _client = std::make_unique<ClientGameFSM>();
  ManagerFactory::Get<ClientGameManager>().SetSession(_client.get());
  _server = std::make_unique<Server::ServerGameFSM>();
  // First, so that it hears the client's first request.
  _server->Init();
  _client->Init();
}

void GameSessionState::OnLogic() {
  if (!_client) return;
  _server->OnLogic();
  _client->OnLogic();
}

void GameSessionState::Pause() {
  if (!_client) return;
  if (auto* const play = dynamic_cast<ClientPlayGameState*>(_client->ActiveState())) play->Pause();
  _server->Pause();
}

void GameSessionState::Unpause() {
  if (!_client) return;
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
