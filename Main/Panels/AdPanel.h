#pragma once

#include "Engine/Scene/Component.h"
#include "Engine/Services/ServiceCalls.h"
#include "Engine/Ui/Slider.h"
#include "Engine/Ui/Text.h"

namespace Varnholt {

// An ad over the whole screen. The player may close it at any time, and earns a reward by waiting.
class AdPanel final : public Engine::Component {
 public:
  static const Engine::Record& Description();

  void Open(bool isRewarded, std::function<void(Engine::ServiceEnding)> answer);

 private:
  void OnFrame() override;
  void OnDestroyed() override { Answer(); }
  void Close();
  void Answer();
  void ShowCountdown();

  double _duration = 5;
  Engine::Ref<Engine::Text> _message;
  Engine::Ref<Engine::Slider> _progress;

  bool _isRewarded = false;
  double _left = 0;
  std::function<void(Engine::ServiceEnding)> _answer;
};

}  // namespace Varnholt
