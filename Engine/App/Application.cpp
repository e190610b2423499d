#include "Engine/App/Application.h"

#include <stdexcept>
#include <utility>

#include "Engine/App/Display.h"
#include "Engine/Motion/Animator.h"
#include "Engine/Motion/ParticleEmitter.h"
#include "Engine/Motion/Trail.h"
#include "Engine/Services/Local/LocalServices.h"

namespace Engine {
namespace {

Application* current = nullptr;

}  // namespace

Application::Application(Folders folders)
    : _previous(std::exchange(current, this)),
      _dataFolder(std::move(folders.Data)),
      _assets(std::move(folders.Content)),
      _keyValueStore(_dataFolder.empty() ? _dataFolder : _dataFolder / "KeyValues.json"),
      _localization(_assets, _keyValueStore, DeviceLanguages()),
      _serviceCalls(_clock, _mainThread, _info,
                    _dataFolder.empty() ? _dataFolder : _dataFolder / "ServiceCalls.jsonl"),
      _services(MakeLocalServices(*this)) {
  _info.AskDevice(_keyValueStore);
  _subscriptions +=
      _scene.Deactivated.Subscribe([this](SceneObject* object) { _routines.StopThoseOf(*object); });
  _subscriptions +=
      _scene.Ending.Subscribe([this](SceneObject* object) { _tweens.KillThoseTiedTo(*object); });
  _subscriptions += _haptics.Felt.Subscribe([this](Haptic haptic) {
    _serviceCalls.Note("Haptics.Play", {{"haptic", static_cast<int>(haptic)}});
  });
  _subscriptions +=
      _localization.Changed.Subscribe([this](const std::string&) { _interface.FollowLanguage(); });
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
  if (_isPaused) {
    _clock.Pass(elapsed);
    // The services go on while the game is paused.
    return _serviceCalls.RunFrame();
  }
  _clock.BeginFrame(elapsed);
  _touches.BeginFrame();
  _keys.BeginFrame();
  _interface.RunFrame(_touches.Current());
  if (_keys.IsPressed("escape")) _interface.GoBack();
  _serviceCalls.RunFrame();
  _mainThread.RunBatch(_clock.SecondsSinceStart());
  _assets.RunFrame(_clock.FrameTime());
  _localization.RunFrame();
  _scene.RunFrame();
  _routines.RunFrame();
  _worlds.Update();
  _tweens.RunFrame(_clock.FrameTime());
  Animator::RunFrame(_clock.FrameTime());
  ParticleEmitter::RunFrame(_clock.FrameTime());
  Trail::RunFrame(_clock.FrameTime());
  _mixer.RunFrame();
  if (_display) _display->Draw(*this);
  _routines.RunEndOfFrame();
  _scene.DestroyMarked();
}

void Application::SetFocused(bool isFocused) {
  if (std::exchange(_isFocused, isFocused) == isFocused) return;
  if (!isFocused) LetGoOfInput();
  FocusChanged.Publish(isFocused);
  _scene.NotifyFocus(isFocused);
}

void Application::SetPaused(bool isPaused) {
  if (std::exchange(_isPaused, isPaused) == isPaused) return;
  if (isPaused) LetGoOfInput();
  _mixer.SetPaused(isPaused);
  PauseChanged.Publish(isPaused);
  _scene.NotifyPause(isPaused);
  if (isPaused) _keyValueStore.Flush();
}

void Application::LetGoOfInput() {
  _touches.CancelAll();
  _keys.ReleaseAll();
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
