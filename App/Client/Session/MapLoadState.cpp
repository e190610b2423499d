/*
 * Wraps the steps of a map load so that an exception or a call of Fail leads to another map
 * instead of ending the load. The first failure goes straight to the previous map, and a second
 * one before play starts opens a popup with the choice. IsTransitionFailed in the session tells
 * the two apart, and ClientPlayGameState clears it.
 */
#include "App/Client/Session/MapLoadState.h"

#include "App/Client/Localization/LocalizationManager.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Client/Windows/WarningPopupWithConfirmation.h"
#include "Vocabulary/EngineLoggerUtils.h"
#include "App/Common/Services/ConfigManager.h"
#include "Configs/GameConfig.h"

namespace Varnholt::Client {

using namespace Common;

void MapLoadState::OnEnter() {
  _hasFailed = false;
  Attempt(&MapLoadState::Begin);
}

void MapLoadState::OnLogic() {
  // While the popup is open this state stays active, so the failed step must not run on.
  if (!_hasFailed) Attempt(&MapLoadState::Continue);
}

void MapLoadState::Attempt(void (MapLoadState::*step)()) {
  try {
    (this->*step)();
  } catch (const std::exception& error) {
    // The step has already led to a later state, and that one has thrown.
    if (Machine().ActiveState() != this) throw;
    Fail(error.what());
  }
}

void MapLoadState::Fail(const std::string& reason) {
  _hasFailed = true;
  ClientSession& session = Machine().GetData();
  EngineLoggerUtils::Error(_name, "{} for map {} is failed with message: {}", _work, session.MapId, reason);
  const std::string start =
      ManagerFactory::Get<ConfigManager>().GetGameConfig().PlanetsConfig.Planets.at(0).MainLocation;
  const std::string previous = session.PreviousMapId.empty() ? start : session.PreviousMapId;
  // Going from A to B: when B fails, the flag was false and A is loaded. When A fails too, the
  // flag is still true and the player is asked.
  if (std::exchange(session.IsTransitionFailed, true)) {
    AskWhereToGo(previous, start);
  } else {
    GoTo(previous);
  }
}

void MapLoadState::GoTo(const std::string& mapId) {
  ClientSession& session = Machine().GetData();
  session.MapId = mapId;
  // The spawn point belonged to the map that failed.
  session.SpawnPoint.reset();
  Machine().Trigger(ClientGameFSMTriggerTypes::MapLoadFailed);
}

void MapLoadState::AskWhereToGo(const std::string& previous, const std::string& start) {
  const auto& localization = ManagerFactory::Get<LocalizationManager>();
  // It cannot be dismissed, because only an answer fires the trigger that leaves this state.
  Message message{.Title = localization.GetUIText("error"),
                  .Text = localization.GetUIText("level_load_fail_message"),
                  .Answers = {{localization.GetUIText("try_again_button"), [=, this] { GoTo(previous); }}},
                  .CanBeDismissed = false};
  // With both names equal, a second button would do the same as the first.
  if (start != previous)
    message.Answers.push_back({localization.GetUIText("first_island_button"), [=, this] { GoTo(start); }});
  ManagerFactory::Get<UIManager>().Windows.Open<WarningPopupWithConfirmation>(std::move(message));
}

}  // namespace Varnholt::Client
