#include "KW/WindowsManager/WindowFrame.h"

#include <algorithm>

#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Button.h"
#include "Engine/Ui/CanvasGroup.h"

namespace KW {
namespace {

// Nothing can be laid out at a scale of 0.
constexpr float SmallestScale = 0.0001f;

}  // namespace

DESCRIBE_COMPONENT_WITH(WindowFrame, .Optional("_closeButton").Optional("_beside"), _panel, _shade,
                        _closeButton, _beside);

void WindowFrame::OnCreated() {
  for (const Engine::Ref<Engine::Button>& button : {_closeButton, _beside}) {
    if (button) _clicks += button->Clicked.Subscribe([this] { CloseClicked.Publish(); });
  }
}

void WindowFrame::Appear(std::function<void()> appeared) {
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
  _shade->SetAlpha(std::clamp(_shown, 0.0f, 1.0f) * share);
}

void WindowFrame::SetShown(float share) {
  _shown = share;
  Darken(_darkness);
  _panel->GetTransform().SetLocalScale(std::max(share, SmallestScale));
}

}  // namespace KW
