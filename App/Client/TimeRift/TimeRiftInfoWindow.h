#pragma once

#include "App/Client/Windows/WindowBase.h"

namespace Varnholt::Client {

// What the hero keeps and what he gives up when he begins anew.
class TimeRiftInfoWindow final : public WindowBase {
 public:
  static const Engine::Record& Description();

  bool KeepsHeroBusy() const override { return true; }
};

}  // namespace Varnholt::Client
