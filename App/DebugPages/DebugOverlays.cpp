#include "App/DebugPages/DebugOverlays.h"

#include <fmt/core.h>

#include "App/Client/Ads/ClientAdsManager.h"
#include "App/Client/Ads/Interstitials.h"
#include "App/Client/Statistics/FPSTracker.h"
#include "App/Client/Widgets/TimerPanelView.h"
#include "App/Common/Components/Ads.h"
#include "App/Common/Services/PauseStatusManager.h"
#include "App/DebugPages/DebugCheats.h"
#include "Engine/App/Application.h"
#include "Engine/Ecs/World.h"
#include "Engine/Scene/Prefab.h"
#include "Engine/Ui/Button.h"
#include "Engine/Ui/Text.h"

namespace Varnholt {

using Common::ManagerFactory;

namespace {

// There is one overlay of each class, made when it is first wanted.
template <class Overlay>
Engine::SceneObject& Take(const char* prefab) {
  Engine::Application& application = Engine::Application::Current();
  Engine::SceneObject& root = application.GetScene().Root();
  if (auto* const overlay = root.FindInTree<Overlay>()) return overlay->Object();
  Engine::SceneObject& made = application.GetAssets().Get<Engine::Prefab>(prefab)->Instantiate(root);
  made.SetActive(false);
  made.Add<Overlay>();
  return made;
}

}  // namespace

void FrameRateOverlay::Toggle() {
  Engine::SceneObject& overlay = Take<FrameRateOverlay>("FrameRateOverlay");
  overlay.SetActive(!overlay.IsActive());
}

void FrameRateOverlay::OnCreated() {
  _text = Object().FindInTree<Engine::Text>();
  _tracker = &Object().Add<Client::FPSTracker>();
}

void FrameRateOverlay::OnFrame() {
  // The numbers change often enough to follow the game, and seldom enough to read them.
  const double now = Engine::Application::Current().GetClock().SecondsSinceStart();
  if (now < _nextUpdate) return;
  _nextUpdate = now + 0.25;
  _text->SetText(fmt::format("{} FPS\naverage {}\nslowest 1% {}\nslowest 0.1% {}", _tracker->CurrentFPS(),
                             _tracker->AverageFPS(), _tracker->OnePercentFPS(), _tracker->Zero1PercentFps()));
}

void AdsMainView::Toggle() {
  Engine::SceneObject& view = Take<AdsMainView>("AdsMainView");
  view.SetActive(!view.IsActive());
}

void AdsMainView::OnCreated() {
  _text = Object().FindByPath("Area/Paper/Text")->Find<Engine::Text>();
  _clicks = Object().FindInTree<Engine::Button>()->Clicked.Subscribe(
      [] { ManagerFactory::Get<Client::ClientAdsManager>().ShowRewardedAds("test", [] {}); });
}

void AdsMainView::OnFrame() {
  Engine::World* const client = FindClientWorld();
  if (!client) return;
  const auto& ads = ManagerFactory::Get<Client::ClientAdsManager>();
  const bool comeByThemselves = !client->Query<Common::C_InterstitialsTimer>().IsEmpty();
  _text->SetText(fmt::format(
      "{} ads left\nnew ones in {:.0f} s\n{}", ads.GetCurrentLimit(),
      ads.GetRemainingTimeUntilUpdateLimit().Seconds(),
      comeByThemselves
          ? fmt::format("next by itself in {:.0f} s", Client::GetRemainingInterstitialTime(*client).Seconds())
          : "none by itself"));
}

void InterstitialTimerOverlay::Show(bool isShown) {
  Take<InterstitialTimerOverlay>("InterstitialTimerOverlay").SetActive(isShown);
}

void InterstitialTimerOverlay::OnCreated() {
  _timer = Object().FindInTree<Client::TimerPanelView>();
  _timer->SetTargetTime(0);
}

void InterstitialTimerOverlay::OnFrame() {
  Engine::World* const client = FindClientWorld();
  const bool isAwaited = client && !client->Query<Common::C_InterstitialsTimer>().IsEmpty();
  if (!isAwaited) return _timer->SetTargetTime(0);
  if (ManagerFactory::Get<Common::PauseStatusManager>().GetPauseStatus() != Common::PauseStatus()) return;
  const double left = Client::GetRemainingInterstitialTime(*client).Seconds();
  _timer->SetTargetTime(static_cast<float>(std::max(left, 0.0)));
}

}  // namespace Varnholt
