#pragma once

#include "Engine/Core/Subscription.h"
#include "Engine/Scene/Component.h"

namespace Engine {
class Text;
}
namespace Varnholt::Client {
class FPSTracker;
class TimerPanelView;
}  // namespace Varnholt::Client

// Windows that lie over the game while it is played, until somebody has seen enough of them.
namespace Varnholt {

// How smoothly the game runs.
class FrameRateOverlay final : public Engine::Component {
 public:
  static void Toggle();

 private:
  void OnCreated() override;
  void OnFrame() override;

  Engine::Text* _text = nullptr;
  Client::FPSTracker* _tracker = nullptr;
  double _nextUpdate = 0;
};

// How many rewarded ads are left, when there are new ones, and a button that shows one.
class AdsMainView final : public Engine::Component {
 public:
  static void Toggle();

 private:
  void OnCreated() override;
  void OnFrame() override;

  Engine::Text* _text = nullptr;
  Engine::Subscription _clicks;
};

// How long it takes until the next ad comes by itself.
class InterstitialTimerOverlay final : public Engine::Component {
 public:
  static void Show(bool isShown);

 private:
  void OnCreated() override;
  void OnFrame() override;

  Client::TimerPanelView* _timer = nullptr;
};

}  // namespace Varnholt
