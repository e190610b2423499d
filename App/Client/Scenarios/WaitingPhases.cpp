/*
 * Holds a scene back until some time has passed, a dialogue is over or a hex is unlocked. The
 * manager calls OnStartPhase once and then asks ProcessPhase on each of its updates until that
 * returns true. Each handler also has a way out when there is nothing to wait for, so that the
 * scene can go on.
 */
#include "App/Client/Dialogs/DialogViewController.h"
#include "App/Client/Scenarios/AScenarioPhaseHandler.h"
#include "App/Client/Scenarios/ScenarioPhaseHandlers.h"
#include "App/Client/Session/ClientGameManager.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Common/Components/Lockables.h"
#include "App/Common/Components/Map.h"
#include "App/Common/Events/EventManager.h"
#include "App/Common/Events/QuestEvents.h"
#include "Configs/Maps/MapConfig.h"
#include "Configs/Scenarios/ScenarioPhaseConfigs.h"
#include "Engine/Core/Clock.h"
#include "Vocabulary/EngineLoggerUtils.h"
#include "Vocabulary/HexCoords.h"

namespace Varnholt::Client {

using namespace Common;

namespace {

class WaitingForSecondsHandler final : public AScenarioPhaseHandler<WaitingForSeconds_ScenarioPhaseConfig> {
  bool ProcessPhase() override {
    // This clock goes on evenly when the player changes the time of his device.
    const double now = World().GetClock().SecondsSinceStart();
    // The delay counts from the first ProcessPhase, not from the creation of the handler. First
    // asked at 12.0 with a delay of 3, the phase is over from 15.0 on; a delay of 0 ends it at
    // once.
    if (!_end) _end = now + Phase().DelayInSeconds;
    return now >= *_end || ManagerFactory::Get<ClientGameManager>().State.ForcedGameplay;
  }

  std::optional<double> _end;
};

class WaitingFinishDialogHandler final
    : public AScenarioPhaseHandler<WaitingFinishDialog_ScenarioPhaseConfig> {
  void OnStartPhase() override {
    // Only the phase's own dialogue counts here, and |= keeps a later event of another dialogue
    // from undoing it.
    _dialogs = ServicesOf(World()).Need<EventManager>().Subscribe<DialogFinishEvent>(
        [this](const DialogFinishEvent& event) { _isFinished |= event.DialogId == Phase().DialogId; });
  }
  // The player may have heard it out before the scene came to this phase.
  bool ProcessPhase() override { return _isFinished || !IsAnybodyTalking(); }

  // Asks about any dialogue, not just the phase's own. Without a dialogue view nobody talks, and
  // the phase is over.
  static bool IsAnybodyTalking() {
    const auto* const dialogs = ManagerFactory::Get<UIManager>().Find<DialogViewController>();
    return dialogs && dialogs->IsTalking();
  }

  bool _isFinished = false;
  Engine::Subscription _dialogs;
};

class WaitingLockableUnlockHandler final
    : public AScenarioPhaseHandler<WaitingLockableUnlock_ScenarioPhaseConfig> {
  void OnStartPhase() override {
    const FullIdTag& tag = Phase().LockableId;
    // The hero could not travel to land on another map before the scene is over.
    if (tag.MapId != World().Single<C_CurrentMapConfig>().MapConfig->Id) return;
    // A tag of another type or an id that cannot be parsed gives no coordinates, which leaves _hex
    // empty and is logged below.
    const std::optional<HexCoords> coords =
        tag.ObjectType == ObjectType::Hex ? HexCoords::Parse(tag.Id) : std::nullopt;
    if (coords) _hex = World().Single<C_HexesCache>().Find(coords->ToId());
    if (!_hex)
      EngineLoggerUtils::Error("Scenario unlock waiting phase", "There is no hex {}", tag.ToString());
  }
  // An empty _hex ends the phase at once; otherwise the scene would wait for an unlock that cannot
  // come.
  bool ProcessPhase() override { return !_hex || World().Has<C_LockableLockState_Unlocked>(_hex); }

  Engine::Entity _hex;
};

}  // namespace

void RegisterWaitingPhases(ScenarioPhaseHandlerRegistry& registry) {
  registry.Register<WaitingForSecondsHandler, WaitingFinishDialogHandler, WaitingLockableUnlockHandler>();
}

}  // namespace Varnholt::Client
