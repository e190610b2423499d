#include "ThirdPartyIntegration/DebugPages/FrameRateOverlay.h"

#include <fmt/core.h>

#include "App/Client/Statistics/FPSTracker.h"
#include "Engine/App/Application.h"
#include "Engine/Scene/Prefab.h"
#include "Engine/Ui/Text.h"

namespace Varnholt {

void FrameRateOverlay::Toggle() {
  Engine::Application& application = Engine::Application::Current();
  Engine::SceneObject& root = application.GetScene().Root();
  if (auto* const overlay = root.FindInTree<FrameRateOverlay>()) {
    overlay->Object().SetActive(!overlay->Object().IsActive());
  } else {
    application.GetAssets()
        .Get<Engine::Prefab>("FrameRateOverlay")
        ->Instantiate(root)
        .Add<FrameRateOverlay>();
  }
}

void FrameRateOverlay::OnCreated() {
  _text = Object().FindInTree<Engine::Text>();
  _tracker = &Object().Add<Client::FPSTracker>();
}

void FrameRateOverlay::OnFrame() {
  // Often enough to see a change, and seldom enough to read it.
  const double now = Engine::Application::Current().GetClock().SecondsSinceStart();
  if (now < _nextUpdate) return;
  _nextUpdate = now + 0.25;
  _text->SetText(fmt::format("{} FPS\naverage {}\nslowest 1% {}\nslowest 0.1% {}", _tracker->CurrentFPS(),
                             _tracker->AverageFPS(), _tracker->OnePercentFPS(), _tracker->Zero1PercentFps()));
}

}  // namespace Varnholt
