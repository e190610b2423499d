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
  bool HasKeptFiles();
  void FollowKeyboard();

  std::chrono::system_clock::time_point _timeOfDay;
  // When the app may be asked again to keep a copy, in seconds since the start.
  double _nextCopy = 0;
  bool _isSeen = true;
  bool _keepsScreenOn = false;
  bool _hasKeyboard = false;
  Engine::Subscriptions _subscriptions;
};

}  // namespace Varnholt
