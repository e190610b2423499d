#include "App/Server/Session/ServerGameFSM.h"

#include "App/Adapter/NetworkAdapterFactory.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Messages/SessionMessages.h"
#include "App/Common/Messages/TimeRiftMessages.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/Server/Saves/StorageManager.h"
#include "App/Server/Session/Session.h"
#include "App/Server/TimeRift/TimeRiftReset.h"
#include "Engine/App/Application.h"
#include "ThirdPartyIntegration/Analytics/AnalyticsController.h"
#include "ThirdPartyIntegration/Analytics/QuestAnalytics.h"

namespace Varnholt::Server {

using namespace Common;
using On = ServerGameFSMTriggerTypes;

namespace {

Session& CurrentSession() {
  return ManagerFactory::Get<SessionManager>().CurrentSession();
}

template <Message T>
Engine::Subscription Subscribe(std::function<void(const T&)> handle) {
  return ManagerFactory::Get<NetworkAdapterFactory>().ServerDispatcher().Subscribe<T>(
      [handle = std::move(handle)](const Borrowed<T>& message) { handle(*message); });
}
template <Message T>
void Send(T message) {
  ManagerFactory::Get<NetworkAdapterFactory>().ServerAdapter().ServerSendMessage(std::move(message));
}

class WaitingGameSessionRequestState final : public ServerGameFSM::State {
  void OnEnter() override {
    CurrentSession().Reset();
    _requested = Subscribe<UpdateGameDataRequestNetworkMessage>(
        [this](const UpdateGameDataRequestNetworkMessage& request) { Open(request); });
  }
  void Open(const UpdateGameDataRequestNetworkMessage& request) {
    if (ManagerFactory::Get<StorageManager>().LoadPlayerData().IsTimeRiftInProcess) {
      // This save comes from the middle of a reset. It is finished first, which leads back to this state;
      // then the request is served with the map that the new run begins on.
      Machine().Trigger(On::PrepareForTimeRift);
      ManagerFactory::Get<SessionManager>().MoveToMap({}, std::nullopt);
    } else {
      ManagerFactory::Get<SessionManager>().MoveToMap(request.MapId, request.SpawnPoint);
    }
    Machine().Trigger(On::GameSessionRequested);
  }
  void OnExit() override { _requested = {}; }

  Engine::Subscription _requested;
};

class ServerPlayGameState final : public ServerGameFSM::State {
 public:
  void Pause() {
    const Session& session = CurrentSession();
    Engine::Application& application = Engine::Application::Current();
    application.GetWorlds().Remove(*session.World);
    auto& storage = ManagerFactory::Get<StorageManager>();
    if (IsOfOtherSave()) return;
    storage.SaveGameTime(GameTimeType::Stop, application.GetClock().UtcNow());
    storage.SaveAll(*session.World);
    storage.Backups().Request();
  }
  void Unpause() {
    if (!IsOfOtherSave()) Engine::Application::Current().GetWorlds().Append(*CurrentSession().World);
  }

 private:
  // The player has taken another save. This session must not write into it, and ends as soon as it can.
  static bool IsOfOtherSave() {
    return CurrentSession().SaveNumber != ManagerFactory::Get<StorageManager>().SaveNumber();
  }
  void OnEnter() override {
    Pause();
    _subscriptions += Subscribe<UnpauseNetworkMessage>([this](const UnpauseNetworkMessage&) {
      Unpause();
      Send(UnpauseNetworkMessage{});
    });
    _subscriptions += Subscribe<PauseNetworkMessage>(
        [this](const PauseNetworkMessage&) { Machine().Trigger(On::WaitGameSessionRequest); });
    _subscriptions += Subscribe<RequestStartTimeRiftNetworkMessage>(
        [this](const RequestStartTimeRiftNetworkMessage&) { StartTimeRift(); });
    Send(UpdateGameDataNetworkMessage{.GameSerializable = CurrentSession().GameSerializable});
  }
  void StartTimeRift() {
    if (!IsOfOtherSave()) return Machine().Trigger(On::PrepareForTimeRift);
    // The journey that was to begin anew has been given up, and the other one goes on.
    Machine().Trigger(On::WaitGameSessionRequest);
    Send(ResponseEndTimeRiftNetworkMessage{});
  }
  void OnExit() override {
    // The hero's present health is saved, because on some maps he begins with it.
    for (auto [hero] : CurrentSession().World->Query<>().With<C_HeroTag>())
      ManagerFactory::Get<StorageManager>().SaveData(hero, false);
    Pause();
    _subscriptions.Clear();
    ManagerFactory::Instance().ResetManagers<IServerResettableModule>();
    CurrentSession().Reset();
  }

  Engine::Subscriptions _subscriptions;
};

class ServerPrepareForTimeRiftState final : public ServerGameFSM::State {
  void OnEnter() override {
    const int resets = ResetSaveForTimeRift(ManagerFactory::Get<StorageManager>(),
                                            ManagerFactory::Get<ConfigManager>().GetGameConfig());
    ManagerFactory::Get<AnalyticsController>().SendEvent(TimeRiftResetParamContainer{.ResetAmount = resets});
    Machine().Trigger(On::WaitGameSessionRequest);
    Send(ResponseEndTimeRiftNetworkMessage{});
  }
};

}  // namespace

ServerGameFSM::ServerGameFSM() {
  using Is = ServerGameFSMStateTypes;
  AddState(Is::WaitingGameSessionRequest, std::make_unique<WaitingGameSessionRequestState>());
  AddState(Is::GameProcess, std::make_unique<ServerPlayGameState>());
  AddState(Is::PrepareForTimeRift, std::make_unique<ServerPrepareForTimeRiftState>());

  AddTriggerTransition(On::GameSessionRequested, Is::WaitingGameSessionRequest, Is::GameProcess);
  AddTriggerTransition(On::WaitGameSessionRequest, Is::GameProcess, Is::WaitingGameSessionRequest);
  AddTriggerTransition(On::PrepareForTimeRift, Is::GameProcess, Is::PrepareForTimeRift);
  AddTriggerTransition(On::PrepareForTimeRift, Is::WaitingGameSessionRequest, Is::PrepareForTimeRift);
  AddTriggerTransition(On::WaitGameSessionRequest, Is::PrepareForTimeRift, Is::WaitingGameSessionRequest);
}

void ServerGameFSM::Pause() {
  if (auto* const play = dynamic_cast<ServerPlayGameState*>(ActiveState())) play->Pause();
}
void ServerGameFSM::Unpause() {
  if (auto* const play = dynamic_cast<ServerPlayGameState*>(ActiveState())) play->Unpause();
}

}  // namespace Varnholt::Server
