/*
 * Plays one scene at a time: RequestRunScenario starts a scene or queues it, and OnUpdate drives
 * the handler of the current phase until it is over and PlayFrom moves on to the next. _phaseIndex
 * counts in _actualScenario, which is the copy that GiveAllBackAtEnd has completed, not the scene
 * of the config. When no phase is left, FinishScenario reports the end, and a later update takes
 * the next scene from the queue. SkipToFirstWord and TryCompleteStartedScenario do not play phases
 * but apply their results through ApplyResult. SetWorld has to come before a scene is requested.
 */
#include "App/Client/Scenarios/ScenarioManager.h"

#include "App/Adapter/SendToOtherSide.h"
#include "App/Client/LoadingScreen/LoadingScreenManager.h"
#include "App/Client/Scenarios/HeroPhases.h"
#include "App/Client/Scenarios/ScenarioPhaseHandlers.h"
#include "App/Client/Scenarios/ScenarioTemplates.h"
#include "App/Client/Scenarios/SceneReturns.h"
#include "App/Client/Scenarios/ScreenPhases.h"
#include "App/Common/Components/Map.h"
#include "App/Common/Components/Quests.h"
#include "App/Common/Messages/ScenarioMessages.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/Common/Services/DiContext.h"
#include "App/Common/Services/PauseStatusManager.h"
#include "Configs/GameConfig.h"
#include "Configs/Maps/MapConfig.h"
#include "Configs/Scenarios/ScenarioPhaseConfigs.h"
#include "Engine/Core/Log.h"
#include "Engine/Ecs/World.h"
#include "Vocabulary/EngineLoggerUtils.h"

namespace Varnholt::Client {

using namespace Common;

namespace {

constexpr const char* Tag = "ScenarioManager";

ScenarioManager::Scenario FindScenario(Engine::World& world, const std::string& id) {
  const auto& all = ServicesOf(world).Need<ConfigManager>().GetGameConfig().ScenariosConfig.Scenarios;
  const auto found =
      std::find_if(all.begin(), all.end(), [&](const auto& scenario) { return scenario->Id == id; });
  return found != all.end() ? *found : nullptr;
}

}  // namespace

bool ScenarioManager::IsShowingSomething() const {
  // A running scene counts only while it locks the touches. With none running, a queued one is
  // enough, since the next update that is not held up starts it.
  return _actualScenario ? IsPlayerWatching() : !_scenariosQueue.empty();
}

void ScenarioManager::RequestRunScenario(const std::string& id) {
  const Scenario scenario = FindScenario(*_world, id);
  if (!scenario) return EngineLoggerUtils::Error(Tag, "Requested scenario with id '{}' was not found", id);
  RequestRunScenario(scenario);
}

void ScenarioManager::RequestRunScenario(Scenario scenario) {
  if (!scenario) return;
  if (!_actualScenario) return RunScenario(std::move(scenario));
  EngineLoggerUtils::Info(Tag,
                          "Try start scenario with id '{}' when already started scenario with id {}, "
                          "requested scenario placed to queue",
                          scenario->Id, _actualScenario->Id);
  // Duplicates are kept: a scene that is asked for twice while another one runs is played twice.
  _scenariosQueue.push_back(std::move(scenario));
}

void ScenarioManager::RunScenario(Scenario scenario) {
  _actualScenario = GiveAllBackAtEnd(*scenario);
  // Sent before the first phase, so that the start is reported ahead of the finish even when no
  // phase can begin and PlayFrom ends the scene at once.
  SendToOtherSide(*_world, StartScenarioNetworkMessage{_actualScenario->Id});
  PlayFrom(0);
}

void ScenarioManager::PlayFrom(size_t index) {
  for (; index < _actualScenario->Phases.size(); ++index) {
    // A phase that throws while it is built or started is passed over, and the loop tries the next
    // one. If phase 2 of 5 fails, phase 3 starts within the same call.
    const bool hasBegun = Engine::Guard(Tag, [&] {
      _currentPhase = BuildScenarioPhaseHandler(*_actualScenario->Phases[index]);
      _currentPhase->SetData(*_world);
      _currentPhase->OnStartPhase();
    });
    _phaseIndex = index;
    if (hasBegun) return;
  }
  _currentPhase.reset();
  FinishScenario();
}

void ScenarioManager::OnUpdate() {
  // The player shall miss nothing of the scene behind the loading screen.
  if (ManagerFactory::Get<PauseStatusManager>().GetPauseStatus().GamePause ||
      ManagerFactory::Get<LoadingScreenManager>().IsShowed())
    return;
  if (_currentPhase) {
    // The player may be locked out until the scene ends, so a phase that fails is over.
    bool isOver = true;
    Engine::Guard(Tag, [&] { isOver = _currentPhase->ProcessPhase(); });
    if (!isOver) return;
    Engine::Guard(Tag, [&] { _currentPhase->OnFinishPhase(); });
    // The new phase is only started here. Its first ProcessPhase comes with the next update.
    PlayFrom(_phaseIndex + 1);
  } else if (!_scenariosQueue.empty()) {
    const Scenario next = std::move(_scenariosQueue.front());
    _scenariosQueue.pop_front();
    RunScenario(next);
  }
}

void ScenarioManager::FinishScenario() {
  BringHeroToLand(*_world);
  SendToOtherSide(*_world, FinishScenarioNetworkMessage{_actualScenario->Id});
  // Comes last, because the message above still needs the id.
  _actualScenario.reset();
}

void ScenarioManager::TryCompleteStartedScenario() {
  const MapProperties& map = _world->Single<C_CurrentMapConfig>().MapConfig->MapProperties;
  // The exchange empties the component's list before the loop, so a second call does not apply the
  // same results again.
  for (const std::string& id : std::exchange(_world->Single<C_StartedScenariosData>().ScenarioIds, {})) {
    const Scenario listed = FindScenario(*_world, id);
    if (!listed) {
      // A new version of the game has taken it away, or has given it another name.
      EngineLoggerUtils::Info(Tag, "The scene '{}', which the player had left in the middle, is gone", id);
      SendToOtherSide(*_world, FinishScenarioNetworkMessage{id});
      continue;
    }
    // The template check compares addresses, so it needs the config's own object and has to come
    // before any copy is made.
    const Scenario scenario = IsTemplateOf(map, *listed) ? ApplyParamsToTemplate(*listed, map) : listed;
    for (const auto& phase : scenario->Phases) {
      if (phase->Result().Trace != Trace::None) ApplyResult(*phase);
    }
    BringHeroToLand(*_world);
    SendToOtherSide(*_world, FinishScenarioNetworkMessage{id});
  }
}

void ScenarioManager::SkipToFirstWord() {
  if (!_currentPhase || !_actualScenario->CanBeSkipped) return;
  const auto& phases = _actualScenario->Phases;
  const auto word = std::ranges::find_if(phases, [](const auto& phase) {
    return dynamic_cast<const ShowDialog_ScenarioPhaseConfig*>(phase.get());
  });
  // With the first dialogue at index 4 and phase 2 running, the results of 2 and 3 are applied and
  // phase 4 is played. From phase 4 on, a skip does nothing.
  const auto first = static_cast<size_t>(word - phases.begin());
  if (word == phases.end() || _phaseIndex >= first) return;
  _currentPhase.reset();
  // Begins with the running phase itself, which was cut off before it could reach its end.
  for (size_t index = _phaseIndex; index < first; ++index) ApplyResult(*phases[index]);
  PlayFrom(first);
}

void ScenarioManager::ApplyResult(const IScenarioPhaseConfig& phase) {
  Engine::Guard(Tag, [&] {
    const std::unique_ptr<IScenarioPhaseHandler> handler = BuildScenarioPhaseHandler(phase);
    handler->SetData(*_world);
    handler->ApplyPhaseResult();
  });
}

// Sends no finish message for a scene that is cut off here. The world is forgotten too, so
// SetWorld must be called again before the next request.
void ScenarioManager::Reset() {
  // The next map must not begin with what this scene has hidden.
  if (_actualScenario) GiveScreenBack();
  _currentPhase.reset();
  _actualScenario.reset();
  _scenariosQueue.clear();
  _world = nullptr;
}

}  // namespace Varnholt::Client
