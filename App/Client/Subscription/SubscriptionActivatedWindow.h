#pragma once

#include "App/Client/Windows/WindowBase.h"

namespace Varnholt::Client {

// Welcomes a new subscriber.
class SubscriptionActivatedWindow final : public WindowBase {
 public:
  static const Engine::Record& Description();
};

}  // namespace Varnholt::Client
