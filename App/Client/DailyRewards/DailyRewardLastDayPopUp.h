#pragma once

#include "App/Client/Windows/WindowBase.h"

namespace Engine {
class Button;
}

namespace Varnholt::Client {

// Tomorrow the calendar begins anew: what is not collected today comes by itself.
class DailyRewardLastDayPopUp final : public WindowBase {
 public:
  static const Engine::Record& Description();

 private:
  void OnOpened() override;

  Engine::Ref<Engine::Button> _okButton;
};

}  // namespace Varnholt::Client
