#pragma once

#include "App/Client/Windows/WindowBase.h"

namespace Varnholt::Client {

// Tells the player that he has done everything that there is.
class ContentEndPopup final : public WindowBase {
 public:
  static const Engine::Record& Description();
};

}  // namespace Varnholt::Client
