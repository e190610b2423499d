#include "App/Client/LoadingScreen/LoadingScreenManager.h"

#include <utility>

#include "App/Client/LoadingScreen/FaderView.h"
#include "App/Client/LoadingScreen/LoadingScreenView.h"
#include "App/Client/Scene/SceneObjectsRegistry.h"
#include "Engine/App/Application.h"
#include "Vocabulary/EngineLoggerUtils.h"

namespace Varnholt::Client {
namespace {

// The player shall see the bar arrive.
constexpr double LastStepTime = 0.1;

void Call(const std::function<void()>& callback) {
  if (callback) callback();
}

}  // namespace

void LoadingScreenManager::Init(const SceneObjectsRegistry& sceneObjects) {
  _view = sceneObjects.LoadingScreen;
  _fader = sceneObjects.FaderView;
}

bool LoadingScreenManager::IsShowed() const {
  return _view && _view->IsShowed();
}

bool LoadingScreenManager::IsCovering() const {
  return IsShowed() || (_fader && _fader->Object().IsActive());
}

void LoadingScreenManager::StartLoading(LoadingType type, std::function<void()> shown) {
  _isLoading = true;
  _currentProgress = 0;
  _view->StartLoading(std::exchange(Engine::Application::Current().Info().LoadedBefore, 0.0f));
  Started.Publish(type);
  if (_view->IsShowed()) return _fader->FadeOut(std::move(shown), 0);
  const auto show = [this, shown = std::move(shown)] {
    _view->ShowLoading();
    _fader->FadeOut(shown);
  };
  _fader->IsFaderShowed() ? show() : _fader->FadeIn(show);
}

void LoadingScreenManager::EndLoading(std::function<void()> hidden, std::function<void()> completed) {
  if (!IsLoading("EndLoading")) {
    Call(hidden);
    return Call(completed);
  }
  _isLoading = false;
  _currentProgress = 1;
  Ended.Publish();
  const auto hide = [this, hidden = std::move(hidden), completed = std::move(completed)] {
    HideScreen(hidden, completed);
  };
  _view->ShowCurrentProgress(1, LastStepTime, [this, hide] { _fader->FadeIn(hide); });
}

void LoadingScreenManager::HideScreen(const std::function<void()>& hidden,
                                      const std::function<void()>& completed) {
  // The screen of a loading that has begun meanwhile stays.
  if (!_isLoading) _view->HideLoading();
  Call(hidden);
  if (_isLoading) return Call(completed);
  _fader->FadeOut(completed);
}

void LoadingScreenManager::SetProgress(float value, double seconds) {
  if (!IsLoading("SetProgress")) return;
  _currentProgress = value;
  _view->ShowCurrentProgress(value, seconds);
}

void LoadingScreenManager::SetProgressText(const std::string& text) {
  _view->SetProgressText(text);
}

bool LoadingScreenManager::IsLoading(std::string_view operation) const {
  if (!_isLoading) {
    Common::EngineLoggerUtils::Warning("LoadingScreenManager", "Call {} on hidden loading screen", operation);
  }
  return _isLoading;
}

}  // namespace Varnholt::Client
