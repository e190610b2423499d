/*
 * Holds the play state and the two ways out of a map. ClientPlayGameState waits for the server's
 * answer, then ends the loading screen and puts the client's world into the frame loop. When a
 * move is requested, it leaves for ResetCurrentGameSessionState, which removes the old map behind
 * the loading screen. PrepareForTimeRiftState does the same for a new run, but first waits for the
 * server. Both call LeaveMap and fire ResetCompleted, after which a new save is requested.
 */
#include "App/Adapter/NetworkAdapterFactory.h"
#include "App/Client/LoadingScreen/LoadingScreenManager.h"
#include "App/Client/Localization/LocalizationManager.h"
#include "App/Client/Saves/ClientSaveManager.h"
#include "App/Client/Scenarios/ScenarioManager.h"
#include "App/Client/Session/ClientGameStates.h"
#include "App/Client/Sounds/SoundManager.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Client/Windows/MessagePopup.h"
#include "App/Common/Events/EventManager.h"
#include "App/Common/Events/SessionEvents.h"
#include "App/Common/Messages/SessionMessages.h"
#include "App/Common/Messages/TimeRiftMessages.h"
#include "App/Common/Quests/QuestUtils.h"
#include "App/Common/Services/ConfigManager.h"
#include "Configs/GameConfig.h"
#include "Engine/App/Application.h"
#include "ThirdPartyIntegration/Analytics/AnalyticsController.h"
#include "ThirdPartyIntegration/Analytics/ApplicationAnalytics.h"
#include "ThirdPartyIntegration/Analytics/QuestAnalytics.h"
#include "Vocabulary/EngineLoggerUtils.h"

namespace Varnholt::Client {

using namespace Common;

namespace {

Engine::WorldLoop& FrameLoop() {
  return Engine::Application::Current().GetWorlds();
}

// The old map is gone: its world, its sound and what the managers knew of it.
void LeaveMap(ClientSession& session) {
  // The managers are reset while the world still exists, and only then is it destroyed.
  ManagerFactory::Instance().ResetManagers<IClientResettableModule>();
  session.World.reset();
  session.IsFirstMapLoad = false;
  ManagerFactory::Get<SoundManager>().StopSoundsByType(SoundType::Background);
}

// Shows the errors one after the other, because there is only one popup for them.
void ShowErrors(const std::vector<std::string>& textKeys) {
  if (textKeys.empty()) return;
  const auto& localization = ManagerFactory::Get<LocalizationManager>();
  // The closure owns a copy of the remaining keys, as textKeys may be gone when the popup is
  // answered. With two keys, the first popup carries a list of one, and the second an empty list
  // that ends the chain. The round brackets matter: with braces the vector would hold the two
  // iterators instead of the strings.
  const auto next = [rest = std::vector(textKeys.begin() + 1, textKeys.end())] { ShowErrors(rest); };
  ManagerFactory::Get<UIManager>().Windows.Open<ErrorPopup>(
      {.Title = localization.GetUIText("error"),
       .Text = localization.GetUIText(textKeys.front()),
       .Answers = {{localization.GetUIText("ok"), next}},
       .Dismissed = next});
}

}  // namespace

void ClientPlayGameState::OnEnter() {
  auto& road = ManagerFactory::Get<NetworkAdapterFactory>();
  // Subscribed before the message is sent, so the answer cannot be missed. Question and answer are
  // of the same message type.
  _unpaused = road.ClientDispatcher().Subscribe<UnpauseNetworkMessage>(
      [this](const Borrowed<UnpauseNetworkMessage>&) { StartPlaying(); });
  road.ClientAdapter().ClientSendMessage(UnpauseNetworkMessage{});
}

void ClientPlayGameState::StartPlaying() {
  const ClientSession& session = Machine().GetData();
  ManagerFactory::Get<LoadingScreenManager>().EndLoading();
  ManagerFactory::Get<SoundManager>().PlaySound(SoundType::Background, session.MapId);
  ReportFailures();
  Unpause();
  ReportStart();
  EngineLoggerUtils::Info("PlayGameState", "Start playing on map {}", session.MapId);
}

void ClientPlayGameState::ReportFailures() {
  ClientSession& session = Machine().GetData();
  std::vector<std::string> texts;
  // Reading also clears the flag, so the next failed load counts as a first one again in
  // MapLoadState::Fail.
  if (std::exchange(session.IsTransitionFailed, false)) texts.push_back("level_load_fail_message");
  if (std::exchange(session.IsLocalizationFailed, false)) texts.push_back("language_load_error_message");
  ShowErrors(texts);
}

void ClientPlayGameState::ReportStart() {
  const ClientSession& session = Machine().GetData();
  const auto& analytics = ManagerFactory::Get<AnalyticsController>();
  analytics.SendEvent(MapIdParamContainer{.EventType = "GameplayStarted", .MapId = session.MapId});

  // The first visit of a planet counts once in each run through the time rift.
  const std::vector<PlanetConfig>& planets =
      ManagerFactory::Get<ConfigManager>().GetGameConfig().PlanetsConfig.Planets;
  const auto planet = std::find_if(planets.begin(), planets.end(), [&](const PlanetConfig& candidate) {
    return std::find(candidate.Locations.begin(), candidate.Locations.end(), session.MapId) !=
           candidate.Locations.end();
  });
  const FirstTimeOnPlanetParamContainer visit{
      .PlanetIndex = planet == planets.end() ? -1 : static_cast<int>(planet - planets.begin()),
      .RiftAmount = session.Save->TimeRiftSerializable.RestartAmount,
      .QuestId = GetActiveQuestLocator(*session.World).GlobalIdxForAnalytics};
  // Puts run and planet into one growing number: planet 3 in run 2 gives 120003, and planet 0 in
  // run 3 gives 130000. A later run thus outranks every planet of an earlier one, as long as the
  // indexes stay below 10000.
  const int number = visit.PlanetIndex + visit.RiftAmount * 10000 + 100000;
  auto& saves = ManagerFactory::Get<ClientSaveManager>();
  // Only the highest number is stored. After 120003, a visit to planet 1 in the same run gives
  // 120001 and is not sent.
  if (saves.LoadInt(ClientSaveType::MaxVisitedPlanetIdxSentToAnalytics) >= number) return;
  saves.Save(ClientSaveType::MaxVisitedPlanetIdxSentToAnalytics, number);
  analytics.SendEvent(visit);
}

void ClientPlayGameState::Unpause() {
  // From here on the frame loop knows the world. Pause must take it out again before the world is
  // destroyed.
  FrameLoop().Append(*Machine().GetData().World);
  ManagerFactory::Get<ClientEventManager>().Publish(UnpauseGameplayEvent{});
}

void ClientPlayGameState::Pause() {
  FrameLoop().Remove(*Machine().GetData().World);
}

void ClientPlayGameState::OnLogic() {
  // A journey waits for the end of a running scene, but not when the save was replaced: that scene never
  // ends.
  ClientSession& session = Machine().GetData();
  if (!session.IsSaveReplaced && ManagerFactory::Get<ScenarioManager>().HasActiveScenarios()) return;
  session.IsSaveReplaced = false;
  // The request is used up here, before the trigger leaves this state. One that was made during
  // the load is still set and is met on the first pass that gets this far.
  if (!std::exchange(session.IsMoveRequested, false)) return;
  Machine().Trigger(ClientGameFSMTriggerTypes::ResetRequested);
}

void ClientPlayGameState::OnExit() {
  // Has to happen before the next state calls LeaveMap, which destroys the world.
  Pause();
  // A later answer from the server must not start the game again once the map is left.
  _unpaused = {};
  // Open windows would lie above the loading screen.
  ManagerFactory::Get<UIManager>().Windows.CloseAll(KW::Window::Leaving::Moving);
}

namespace {

// Takes the old map down once the loading screen hides it: nobody shall see the land vanish.
class ResetCurrentGameSessionState final : public ClientGameFSM::State {
  void OnEnter() override {
    ClientSession& session = Machine().GetData();
    EngineLoggerUtils::Info("ClientGameManager", "requested moving to map [{}] from [{}]", session.MapId,
                            session.PreviousMapId);
    ManagerFactory::Get<NetworkAdapterFactory>().ClientAdapter().ClientSendMessage(PauseNetworkMessage{});
    // The same object serves every reset, so the marks of the last one are cleared before the
    // loading starts.
    _hasLeft = _isScreenUp = false;
    // A failed load comes through here as well. Its flag is still set and chooses the loading
    // type.
    ManagerFactory::Get<LoadingScreenManager>().StartLoading(
        session.IsTransitionFailed ? LoadingType::RestartAfterFailedLoading : LoadingType::MapTransition,
        [this] {
          ManagerFactory::Get<LoadingScreenManager>().AddProgress(0.2f, 0.1f);
          _isScreenUp = true;
        });
  }
  void OnLogic() override {
    // The map is left once, as soon as the screen reports that it is shown. The state ends only
    // when the callback has come too, whichever of the two is first.
    if (!_hasLeft && ManagerFactory::Get<LoadingScreenManager>().IsShowed()) {
      LeaveMap(Machine().GetData());
      _hasLeft = true;
    }
    if (_hasLeft && _isScreenUp) Machine().Trigger(ClientGameFSMTriggerTypes::ResetCompleted);
  }

  bool _hasLeft = false, _isScreenUp = false;
};

// Waits behind the loading screen until the server has a save for the new run.
class PrepareForTimeRiftState final : public ClientGameFSM::State {
  void OnEnter() override {
    // The subscription stands before the request is sent, and the request waits for the loading
    // screen's callback. Until the answer comes, the old world is kept.
    _prepared = ManagerFactory::Get<NetworkAdapterFactory>()
                    .ClientDispatcher()
                    .Subscribe<ResponseEndTimeRiftNetworkMessage>(
                        [this](const Borrowed<ResponseEndTimeRiftNetworkMessage>&) { StartNewRun(); });
    ManagerFactory::Get<LoadingScreenManager>().StartLoading(
        Machine().GetData().IsFirstMapLoad ? LoadingType::GameLaunch : LoadingType::MapTransition, [] {
          ManagerFactory::Get<NetworkAdapterFactory>().ClientAdapter().ClientSendMessage(
              RequestStartTimeRiftNetworkMessage{});
        });
  }
  void StartNewRun() {
    ClientSession& session = Machine().GetData();
    LeaveMap(session);
    // The empty id asks for the player's current map, so the new run's save decides where to
    // begin.
    session.MapId.clear();
    // A point from the old run would otherwise go out with the next request for a save.
    session.SpawnPoint.reset();
    // Where the player still wanted to go belongs to the old run.
    session.IsMoveRequested = false;
    // The loading screen stays up. The load that follows goes on with the same bar.
    ManagerFactory::Get<LoadingScreenManager>().AddProgress(0.2f, 0.1f);
    Machine().Trigger(ClientGameFSMTriggerTypes::ResetCompleted);
  }
  // Without the subscription, a further answer cannot take down the map of the new run.
  void OnExit() override { _prepared = {}; }

  Engine::Subscription _prepared;
};

}  // namespace

std::unique_ptr<ClientGameFSM::State> MakeResetCurrentGameSessionState() {
  return std::make_unique<ResetCurrentGameSessionState>();
}
std::unique_ptr<ClientGameFSM::State> MakePrepareForTimeRiftState() {
  return std::make_unique<PrepareForTimeRiftState>();
}

}  // namespace Varnholt::Client
