#pragma once

#include "App/Client/Windows/WindowBase.h"

namespace Varnholt::Client {

// The player has done everything that there is.
class ContentEndPopup final : public WindowBase {
 public:
  static const Engine::Record& Description();
};

}  // namespace Varnholt::Client
