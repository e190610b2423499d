#include "Main/Panels/AdPanel.h"

#include <cmath>

#include "Engine/App/Application.h"
#include "Engine/Scene/ComponentClass.h"

namespace Varnholt {

DESCRIBE_COMPONENT_WITH(AdPanel, .Callable<&AdPanel::Close>("Close"), _duration, _message, _progress);

void AdPanel::Open(bool isRewarded, std::function<void(Engine::ServiceEnding)> answer) {
  _isRewarded = isRewarded;
  _answer = std::move(answer);
  _left = _duration;
  Object().SetActive(true);
  ShowCountdown();
}

void AdPanel::OnFrame() {
  if (_left <= 0) return;
  _left -= Engine::Application::Current().GetClock().FrameTime();
  ShowCountdown();
}

void AdPanel::ShowCountdown() {
  const Engine::Localization& localization = Engine::Application::Current().GetLocalization();
  _progress->SetNormalizedValue(static_cast<float>(1 - std::max(_left, 0.0) / _duration));
  const int seconds = static_cast<int>(std::ceil(_left));
  if (seconds > 0) {
    const char* const key = _isRewarded ? "reward_in" : "ad_ends_in";
    _message->SetText(localization.Text("Services", key, {seconds}));
  } else {
    _message->SetText(localization.Text("Services", _isRewarded ? "reward_earned" : "ad_over"));
  }
}

void AdPanel::Close() {
  Object().SetActive(false);
  Answer();
}

void AdPanel::Answer() {
  using Kind = Engine::ServiceEnding::Kind;
  if (_answer) std::exchange(_answer, nullptr)({.How = _left > 0 ? Kind::Cancelled : Kind::Success});
}

}  // namespace Varnholt
