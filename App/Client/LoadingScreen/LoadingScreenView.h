#pragma once

#include <functional>
#include <string>

#include "Engine/Motion/Routine.h"
#include "Engine/Motion/Tween.h"
#include "Engine/Scene/SceneObject.h"

namespace Engine {
class Record;
class Slider;
class Text;
}  // namespace Engine

namespace Varnholt::Client {

// A bar that fills, a text below it, and dots that tell that something still happens.
class LoadingScreenView final : public Engine::Component {
 public:
  static const Engine::Record& Description();

  bool IsShowed() const { return Object().IsActive(); }
  void ShowLoading() { Object().SetActive(true); }
  void HideLoading() { Object().SetActive(false); }

  // Empties the bar, but for the share that was loaded before.
  void StartLoading(float loadedBefore = 0);
  // Moves the bar to this value, from 0 to 1. A bar that still moves jumps to its end first.
  void ShowCurrentProgress(float value, double seconds, std::function<void()> arrived = {});
  void SetProgressText(const std::string& text);

 private:
  void OnEnabled() override;

  Engine::Routine AnimateDots();

  Engine::Ref<Engine::Slider> _slider;
  Engine::Ref<Engine::Text> _progressText, _dotsText;
  float _dotsChangeTimeInSeconds = 0.5f;
  int _maxDotsAmount = 3;

  Engine::Tween _progress;
  float _loadedBefore = 0;
};

}  // namespace Varnholt::Client
