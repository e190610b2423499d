/*
 * Plays the phases that concern the screen: HUD, fade, touches and dialogues. They reach their
 * objects through SceneObjectsRegistry. HUD and fade take time and report their end through a
 * callback, and each has a second function that sets the same end state at once. IsPlayerWatching
 * and GiveScreenBack serve ScenarioManager outside of any phase.
 */
#include "App/Client/Scenarios/ScreenPhases.h"

#include "App/Client/Animations/StandardAnimationManager.h"
#include "App/Client/Dialogs/DialogManager.h"
#include "App/Client/Input/Joystick.h"
#include "App/Client/LoadingScreen/FaderView.h"
#include "App/Client/Scenarios/AScenarioPhaseHandler.h"
#include "App/Client/Scenarios/ScenarioPhaseHandlers.h"
#include "App/Client/Scene/SceneObjectsRegistry.h"
#include "App/Client/Ui/UIManager.h"
#include "Configs/Scenarios/ScenarioPhaseConfigs.h"
#include "Engine/Ui/CanvasGroup.h"

namespace Varnholt::Client {

using namespace Common;

namespace {

// Requires that the registry exists. Functions that may run without a scene have to look it up and
// check for null themselves.
const SceneObjectsRegistry& Scene() {
  return *ManagerFactory::Get<UIManager>().Find<SceneObjectsRegistry>();
}

// All that surrounds the map: the HUD and the stick.
std::vector<Engine::SceneObject*> SurroundingsOfMap() {
  return {&Scene().HUD->Object(), &Scene().Joystick->Object()};
}

void ShowSurroundings(bool isVisible) {
  for (const Engine::SceneObject* const object : SurroundingsOfMap()) {
    // Only the opacity changes. The objects stay active, and touches are locked separately.
    object->Find<Engine::CanvasGroup>()->SetAlpha(isVisible ? 1 : 0);
  }
}

void SetHUDVisibility(Engine::World&, const SetHUDVisibility_ScenarioPhaseConfig& phase,
                      std::function<void()> finished) {
  if (!phase.WithAnimation) {
    ShowSurroundings(phase.IsVisible);
    return finished();
  }
  const auto fade =
      phase.IsVisible ? StandardAnimationType::DefaultFadeIn : StandardAnimationType::DefaultFadeOut;
  for (Engine::SceneObject* const object : SurroundingsOfMap()) {
    // The callback is copied for each object, not moved, because both animations need it.
    // WhenStopped::Complete is passed so that a stopped animation does not leave the scene
    // waiting.
    ManagerFactory::Get<StandardAnimationManager>().PlayStandardAnimationByType(
        fade, *object, finished, StandardAnimationManager::WhenStopped::Complete);
  }
}

void SetHUDVisible(Engine::World&, const SetHUDVisibility_ScenarioPhaseConfig& phase) {
  ShowSurroundings(phase.IsVisible);
}

void Fade(Engine::World&, const Fade_ScenarioPhaseConfig& phase, std::function<void()> finished) {
  const auto fade = phase.FadeIn ? &FaderView::FadeIn : &FaderView::FadeOut;
  (*Scene().FaderView.*fade)(std::move(finished), phase.DurationInSeconds);
}

void SetFade(Engine::World&, const Fade_ScenarioPhaseConfig& phase) {
  // Duration 0 and an empty callback: nobody waits for this fade.
  phase.FadeIn ? Scene().FaderView->FadeIn({}, 0) : Scene().FaderView->FadeOut({}, 0);
}

void SetUserInputEnabled(Engine::World&, const SetUserInputEnabled_ScenarioPhaseConfig& phase) {
  // Uses the same TouchLock::Scene as GiveScreenBack, so the lock set here is the one released
  // there.
  ManagerFactory::Get<UIManager>().LockTouches(!phase.IsEnabled, TouchLock::Scene);
}

// The scene goes on during the dialogue, unless its next phase waits.
void ShowDialog(Engine::World&, const ShowDialog_ScenarioPhaseConfig& phase) {
  ManagerFactory::Get<DialogManager>().ShowDialog(phase.DialogId);
}

}  // namespace

bool IsPlayerWatching() {
  const auto* const scene = ManagerFactory::Get<UIManager>().Find<SceneObjectsRegistry>();
  // Without a registry there is no lock panel, and the answer is false.
  return scene && scene->LockPanel->IsActive();
}

void GiveScreenBack() {
  // The check must come first, because ShowSurroundings dereferences the registry through Scene().
  if (!ManagerFactory::Get<UIManager>().Find<SceneObjectsRegistry>()) return;
  ShowSurroundings(true);
  ManagerFactory::Get<UIManager>().LockTouches(false, TouchLock::Scene);
}

void RegisterScreenPhases(ScenarioPhaseHandlerRegistry& registry) {
  // In each pair, the first function is the one that is played and awaited, the second the
  // immediate result.
  registry.Register<AwaitedAct<&SetHUDVisibility, &SetHUDVisible>, AwaitedAct<&Fade, &SetFade>,
                    Act<&SetUserInputEnabled>, Act<&ShowDialog>>();
}

}  // namespace Varnholt::Client
