#include "App/Client/Scenarios/AScenarioPhaseHandler.h"
#include "App/Client/Scenarios/ScenarioPhaseHandlers.h"
#include "App/Client/Session/ClientGameManager.h"
#include "App/Common/Components/Lockables.h"
#include "App/Common/Components/Map.h"
#include "App/Common/Events/EventManager.h"
#include "App/Common/Events/QuestEvents.h"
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
    if (!_end) _end = now + Phase().DelayInSeconds;
    return now >= *_end || ManagerFactory::Get<ClientGameManager>().State.ForcedGameplay;
  }

  std::optional<double> _end;
};

class WaitingFinishDialogHandler final
    : public AScenarioPhaseHandler<WaitingFinishDialog_ScenarioPhaseConfig> {
  void OnStartPhase() override {
    _dialogs = ServicesOf(World()).Need<EventManager>().Subscribe<DialogFinishEvent>(
        [this](const DialogFinishEvent& event) { _isFinished |= event.DialogId == Phase().DialogId; });
  }
  bool ProcessPhase() override { return _isFinished; }

  bool _isFinished = false;
  Engine::Subscription _dialogs;
};

class WaitingLockableUnlockHandler final
    : public AScenarioPhaseHandler<WaitingLockableUnlock_ScenarioPhaseConfig> {
  void OnStartPhase() override {
    const FullIdTag& tag = Phase().LockableId;
    const std::optional<HexCoords> coords =
        tag.ObjectType == ObjectType::Hex ? HexCoords::Parse(tag.Id) : std::nullopt;
    if (coords) _hex = World().Single<C_HexesCache>().Find(coords->ToId());
    if (!_hex)
      EngineLoggerUtils::Error("Scenario unlock waiting phase", "There is no hex {}", tag.ToString());
  }
  bool ProcessPhase() override { return !_hex || World().Has<C_LockableLockState_Unlocked>(_hex); }

  Engine::Entity _hex;
};

}  // namespace

void RegisterWaitingPhases(ScenarioPhaseHandlerRegistry& registry) {
  registry.Register<WaitingForSecondsHandler, WaitingFinishDialogHandler, WaitingLockableUnlockHandler>();
}

}  // namespace Varnholt::Client
