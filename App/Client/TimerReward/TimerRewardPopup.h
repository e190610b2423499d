#pragma once

#include "App/Client/Windows/WindowBase.h"

namespace Varnholt::Client {

// The reward that comes with time.
class TimerRewardPopup final : public WindowBase {
 public:
  static const Engine::Record& Description();
};

}  // namespace Varnholt::Client
