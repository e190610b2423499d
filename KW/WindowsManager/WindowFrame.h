#pragma once

#include <functional>

#include "Engine/App/Screen.h"
#include "Engine/Core/Signal.h"
#include "Engine/Motion/Tween.h"
#include "Engine/Scene/Component.h"

namespace Engine {
class Button;
class CanvasGroup;
class Record;
class SceneObject;
}  // namespace Engine

namespace KW {

// What all windows have around their content: a panel that comes up and sinks back, a shade behind it, and
// the ways to close it. A movement goes on from where the last one was interrupted.
class WindowFrame final : public Engine::Component {
 public:
  static const Engine::Record& Description();

  // The player has pressed the close button, or tapped beside the panel.
  Engine::Signal<> CloseClicked{"Window frame"};

  // Never calls back inside the call, and not at all when another movement takes its place.
  void Appear(std::function<void()> appeared);
  void Disappear(std::function<void()> disappeared);
  void Hide();

  // In seconds.
  void SetTimes(float appearing, float disappearing) {
    _appearTime = appearing;
    _disappearTime = disappearing;
  }
  // How dark the frame makes what lies behind it, from 0 to 1.
  void SetDarkness(float share);

 private:
  void OnCreated() override;
  void OnFrame() override;

  // Scales the panel so that it keeps clear of what covers the ends of the screen.
  void Fit();
  float Shown() const { return _shown; }
  void SetShown(float share);
  float Darkness() const { return _darkness; }
  void Darken(float share);
  void Move(float share, double seconds, const Engine::Ease& ease, std::function<void()> done);

  Engine::Ref<Engine::CanvasGroup> _panel, _shade;
  // Sticks out of the panel.
  Engine::Ref<Engine::SceneObject> _title;
  Engine::Ref<Engine::Button> _closeButton, _beside;
  float _appearTime = 0.22f, _disappearTime = 0.14f;

  // How far the panel has appeared: 0 hidden, 1 there.
  float _shown = 0;
  float _fittingScale = 1;
  // The screen that the panel has been fitted to.
  Engine::Screen _screen{.Size = {}};
  float _darkness = 1;
  Engine::Tween _movement, _darkening;
  Engine::Subscriptions _clicks;
};

}  // namespace KW
