#include "KW/WindowsManager/WindowFrame.h"

#include <algorithm>
#include <cmath>

#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Button.h"
#include "Engine/Ui/CanvasGroup.h"
#include "Engine/Ui/Rect.h"
#include "Engine/Ui/SafeArea.h"

namespace KW {
namespace {

// The scale of a panel that begins to appear.
constexpr float FirstScale = 0.85f;
// In a smaller panel, texts could not be read.
constexpr float SmallestFittingScale = 0.75f;

// The panel and what lies behind it fade in during the first part of the way.
float AlphaAfter(float share) {
  constexpr float FadingShare = 0.4f;
  return std::clamp(share / FadingShare, 0.0f, 1.0f);
}

}  // namespace

DESCRIBE_COMPONENT_WITH(WindowFrame, .Optional("_closeButton").Optional("_beside").Optional("_title"), _panel,
                        _shade, _title, _closeButton, _beside);

void WindowFrame::OnCreated() {
  for (const Engine::Ref<Engine::Button>& button : {_closeButton, _beside}) {
    if (button) _clicks += button->Clicked.Subscribe([this] { CloseClicked.Publish(); });
  }
}

// A phone may be unfolded, or an ad come, while the window is open. A panel that nobody has let appear stays
// as its prefab shows it.
void WindowFrame::OnFrame() {
  if (_shown > 0 && _screen != Engine::SafeArea::FreeScreen()) Fit();
}

void WindowFrame::Fit() {
  _screen = Engine::SafeArea::FreeScreen();
  Engine::SceneObject& object = _panel->Object();
  object.GetTransform().SetLocalScale(1);
  const Engine::Bounds panel = Engine::Rect::Of(object).OnScreen();
  const float middle = panel.Center().y;
  const bool hasTitle = _title && _title->IsActive();
  const float top = hasTitle ? Engine::Rect::Of(*_title).OnScreen().Max.y : panel.Max.y;
  const float above = (_screen.SafeMax.y - middle) / std::max(top - middle, 1.0f);
  const float below = (middle - _screen.SafeMin.y) / std::max(middle - panel.Min.y, 1.0f);
  _fittingScale = std::clamp(std::min(above, below), SmallestFittingScale, 1.0f);
  SetShown(_shown);
}

void WindowFrame::Appear(std::function<void()> appeared) {
  Fit();
  Move(1, _appearTime, Engine::Ease::OutBack, std::move(appeared));
}

void WindowFrame::Disappear(std::function<void()> disappeared) {
  Move(0, _disappearTime, Engine::Ease::OutQuad, std::move(disappeared));
}

void WindowFrame::Hide() {
  _movement.Kill();
  SetShown(0);
}

void WindowFrame::Move(float share, double seconds, const Engine::Ease& ease, std::function<void()> done) {
  _movement.Kill();
  _movement = Engine::Animate(*this, &WindowFrame::Shown, &WindowFrame::SetShown, share, seconds)
                  .Ease(ease)
                  .OnCompleted(std::move(done));
}

void WindowFrame::SetDarkness(float share) {
  _darkening.Kill();
  _darkening = Engine::Animate(*this, &WindowFrame::Darkness, &WindowFrame::Darken, share,
                               _shown > 0 ? _appearTime : 0);
}

void WindowFrame::Darken(float share) {
  _darkness = share;
  _shade->SetAlpha(AlphaAfter(_shown) * share);
}

void WindowFrame::SetShown(float share) {
  _shown = share;
  Darken(_darkness);
  _panel->SetAlpha(AlphaAfter(share));
  _panel->Object().GetTransform().SetLocalScale(std::lerp(FirstScale, 1.0f, share) * _fittingScale);
}

}  // namespace KW
