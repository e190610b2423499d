#include "App/Client/LoadingScreen/LoadingScreenView.h"

#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Slider.h"
#include "Engine/Ui/Text.h"

namespace Varnholt::Client {

DESCRIBE_COMPONENT(LoadingScreenView, _slider, _progressText, _dotsText, _dotsChangeTimeInSeconds,
                   _maxDotsAmount);

void LoadingScreenView::StartLoading(float loadedBefore) {
  _progress.CompleteAndKill();
  _loadedBefore = loadedBefore;
  _slider->SetValue(loadedBefore);
}

void LoadingScreenView::ShowCurrentProgress(float value, double seconds, std::function<void()> arrived) {
  _progress.CompleteAndKill();
  const float filled = _loadedBefore + (1 - _loadedBefore) * value;
  _progress = Engine::Animate(*_slider, &Engine::Slider::Value, &Engine::Slider::SetValue, filled, seconds)
                  .OnCompleted(std::move(arrived));
}

void LoadingScreenView::SetProgressText(const std::string& text) {
  _progressText->SetText(text);
}

void LoadingScreenView::OnEnabled() {
  Engine::StartRoutine(Object(), AnimateDots());
}

Engine::Routine LoadingScreenView::AnimateDots() {
  for (int dots = 0;; dots = (dots + 1) % (_maxDotsAmount + 1)) {
    _dotsText->SetText(std::string(dots, '.'));
    co_await Engine::Seconds(_dotsChangeTimeInSeconds);
  }
}

}  // namespace Varnholt::Client
