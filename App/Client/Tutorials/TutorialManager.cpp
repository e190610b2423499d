#include "App/Client/Tutorials/TutorialManager.h"

#include "App/Adapter/SendToOtherSide.h"
#include "App/Client/Tutorials/FirstStepTutorials.h"
#include "App/Client/Tutorials/GearTutorials.h"
#include "App/Client/Tutorials/TutorialFingerView.h"
#include "App/Common/Messages/ScenarioMessages.h"
#include "App/Common/Services/DiContext.h"
#include "Vocabulary/EngineLoggerUtils.h"

namespace Varnholt::Client {

using namespace Common;

namespace {

constexpr const char* Tag = "Tutorial";

std::string NameOf(const TutorialScenario& scenario) {
  return Engine::EnumName(scenario.TutorialId());
}

}  // namespace

C_TutorialState* FindTutorialState(Engine::World& world, TutorialType tutorial) {
  for (auto [entity, state] : world.Query<C_TutorialState>()) {
    if (state.TutorialId == tutorial) return &state;
  }
  return nullptr;
}

TutorialManager::TutorialManager() {
  _scenarios.push_back(MakeOpenGearChestTutorial());
  _scenarios.push_back(MakeApplyGearTutorial());
  _scenarios.push_back(MakeUseWorkshopTutorial());
}

void TutorialManager::SetWorld(Engine::World& world) {
  _world = &world;
  for (const auto& scenario : _scenarios) scenario->SetWorld(world);
}

void TutorialManager::OnUpdate() {
  if (!_world) return;
  if (!_active) {
    _active = FindNext();
    if (_active) Begin();
    return;
  }
  const TutorialScenario::Turn turn = _active->TakeTurn();
  if (turn == TutorialScenario::Turn::Restart) return Begin();
  if (turn == TutorialScenario::Turn::None && _lesson.IsRunning()) return;
  if (turn != TutorialScenario::Turn::PutOff) SetFinished(*_active);
  Stop();
  _active = nullptr;
}

TutorialScenario* TutorialManager::FindNext() {
  for (const auto& scenario : _scenarios) {
    const C_TutorialState* const state = FindTutorialState(*_world, scenario->TutorialId());
    if (!state || state->IsComplete) continue;
    if (!scenario->IsActual()) {
      scenario->CompleteLikeNotActual();
      SetFinished(*scenario);
    } else if (scenario->CanStart()) {
      return scenario.get();
    }
  }
  return nullptr;
}

void TutorialManager::Begin() {
  Stop();
  EngineLoggerUtils::Info(Tag, "Manager: RUN scenario {}", NameOf(*_active));
  C_TutorialState& state = *FindTutorialState(*_world, _active->TutorialId());
  state.Phase = 0;
  state.Data.clear();
  _watched = _active->Watch();
  _lesson = Engine::StartRoutine(_active->Play());
}

void TutorialManager::Stop() {
  _watched.Clear();
  _lesson.Stop();
  TutorialFingerView::HideAllFingers();
}

void TutorialManager::SetFinished(TutorialScenario& scenario) {
  C_TutorialState& state = *FindTutorialState(*_world, scenario.TutorialId());
  state.IsComplete = true;
  SendToOtherSide(*_world,
                  TutorialStateNetworkMessage{state.TutorialId, state.Phase, state.IsComplete, state.Data});
  EngineLoggerUtils::Info(Tag, "Manager: FINISHED scenario {}", NameOf(scenario));
}

void TutorialManager::Reset() {
  if (_active) Stop();
  _active = nullptr;
  _world = nullptr;
}

}  // namespace Varnholt::Client
