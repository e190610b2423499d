#pragma once

#include "App/Client/Windows/WindowBase.h"

namespace Varnholt::Client {

// Lasting bonuses for rift shards.
class TimeRiftBonusesPopup final : public WindowBase {
 public:
  static const Engine::Record& Description();
};

}  // namespace Varnholt::Client
