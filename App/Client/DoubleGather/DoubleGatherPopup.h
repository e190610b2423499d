#pragma once

#include "App/Client/Windows/WindowBase.h"

namespace Varnholt::Client {

// Offers to gather twice as much for a while, for an ad or for a price.
class DoubleGatherPopup final : public WindowBase {
 public:
  static const Engine::Record& Description();
};

}  // namespace Varnholt::Client
