#pragma once

#include "Engine/Scene/Component.h"

namespace Engine {
class Text;
}

namespace Varnholt::Client {
class FPSTracker;
}

namespace Varnholt {

// Shows how smoothly the game runs while it is played.
class FrameRateOverlay final : public Engine::Component {
 public:
  // The first call makes it, each later one hides it or shows it again.
  static void Toggle();

 private:
  void OnCreated() override;
  void OnFrame() override;

  Engine::Text* _text = nullptr;
  Client::FPSTracker* _tracker = nullptr;
  double _nextUpdate = 0;
};

}  // namespace Varnholt
