#include "App/Client/LoadingScreen/FaderView.h"

#include "App/Client/Settings/SettingsManager.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Graphic.h"

namespace Varnholt::Client {

DESCRIBE_COMPONENT(FaderView, _fadeImage);

namespace {

const Common::UISettings& Settings() {
  return Common::ManagerFactory::Get<SettingsManager>().GetGameSettings().UISettings;
}

}  // namespace

void FaderView::FadeIn(std::function<void()> covered, std::optional<double> seconds) {
  Fade(1, seconds.value_or(Settings().FadeInStandardDuration), std::move(covered));
}

void FaderView::FadeOut(std::function<void()> uncovered, std::optional<double> seconds) {
  Fade(0, seconds.value_or(Settings().FadeOutStandardDuration), [this, uncovered = std::move(uncovered)] {
    Object().SetActive(false);
    if (uncovered) uncovered();
  });
}

bool FaderView::IsFaderShowed() const {
  return Object().IsActive() && _fadeImage->Alpha() == 1;
}

void FaderView::Fade(float alpha, double seconds, std::function<void()> done) {
  // Whoever waits for the end of the last fade may begin another one.
  while (_fade.IsAlive()) _fade.CompleteAndKill();
  // A scene may begin with a fade from black.
  if (!Object().IsActive()) _fadeImage->SetAlpha(seconds > 0 ? 1 - alpha : alpha);
  Object().SetActive(true);
  _fade = Engine::Animate(*_fadeImage, &Engine::Graphic::Alpha, &Engine::Graphic::SetAlpha, alpha, seconds)
              .OnCompleted(std::move(done));
}

}  // namespace Varnholt::Client
