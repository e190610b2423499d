#pragma once

#include "App/Client/Windows/WindowBase.h"

namespace Varnholt::Client {

// The calendar of daily rewards.
class DailyRewardWindow final : public WindowBase {
 public:
  static const Engine::Record& Description();

  bool KeepsHeroBusy() const override { return true; }
};

}  // namespace Varnholt::Client
