#pragma once

#include <chrono>

#include "Engine/Core/Subscription.h"
#include "Main/Host/DisplayHost.h"

namespace Varnholt {

// Runs the game in a page. While nobody sees that, the game is paused and no frames are asked for.
class BrowserHost final : public DisplayHost {
 public:
  explicit BrowserHost(Engine::Application& application);

  double BeginFrame() override;
  void EndFrame() override;

 private:
  void FollowKeyboard();

  std::chrono::system_clock::time_point _timeOfDay;
  bool _isSeen = true;
  bool _keepsScreenOn = false;
  bool _hasKeyboard = false;
  Engine::Subscriptions _subscriptions;
};

}  // namespace Varnholt
