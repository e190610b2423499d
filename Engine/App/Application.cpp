#include "Engine/App/Application.h"

#include <stdexcept>
#include <utility>

#include "Engine/Motion/Animator.h"
#include "Engine/Motion/ParticleEmitter.h"
#include "Engine/Motion/Trail.h"

namespace Engine {
namespace {

Application* current = nullptr;

}  // namespace

Application::Application(Folders folders)
    : _previous(std::exchange(current, this)),
      _dataFolder(std::move(folders.Data)),
      _assets(std::move(folders.Content)) {
  _ofScene += _scene.Deactivated.Subscribe([this](SceneObject* object) { _routines.StopThoseOf(*object); });
  _ofScene += _scene.Ending.Subscribe([this](SceneObject* object) { _tweens.KillThoseTiedTo(*object); });
}

Application::~Application() {
  ClearScene();
  _mainThread.Close();
  current = _previous;
}

Application& Application::Current() {
  if (!current) throw std::logic_error("No application is running");
  return *current;
}

void Application::RunFrame(double elapsed) {
  if (_hasQuit) return;
  if (_shallQuit) return Close();
  _clock.BeginFrame(elapsed);
  _mainThread.RunBatch(_clock.SecondsSinceStart());
  _assets.RunFrame(_clock.FrameTime());
  _scene.RunFrame();
  _routines.RunFrame();
  _tweens.RunFrame(_clock.FrameTime());
  Animator::RunFrame(_clock.FrameTime());
  ParticleEmitter::RunFrame(_clock.FrameTime());
  Trail::RunFrame(_clock.FrameTime());
  _routines.RunEndOfFrame();
  _scene.DestroyMarked();
}

void Application::SetFocused(bool isFocused) {
  if (std::exchange(_isFocused, isFocused) == isFocused) return;
  FocusChanged.Publish(isFocused);
  _scene.NotifyFocus(isFocused);
}

void Application::SetPaused(bool isPaused) {
  if (std::exchange(_isPaused, isPaused) == isPaused) return;
  PauseChanged.Publish(isPaused);
  _scene.NotifyPause(isPaused);
}

void Application::Close() {
  SetFocused(false);
  SetPaused(true);
  Quitting.Publish();
  _scene.NotifyQuit();
  ClearScene();
  Closed.Publish();
  _hasQuit = true;
}

void Application::ClearScene() {
  SceneObject& root = _scene.Root();
  while (root.ChildCount() > 0) root.Child(root.ChildCount() - 1).DestroyNow();
}

}  // namespace Engine
