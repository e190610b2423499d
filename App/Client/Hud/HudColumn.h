#pragma once

#include "Engine/Scene/Component.h"

namespace Engine {
class Record;
}

namespace Varnholt::Client {

// Buttons below each other that end above the ad's banner: they are smaller while there are too many. The
// pivot is the corner that stays where it is.
class HudColumn final : public Engine::Component {
 public:
  static const Engine::Record& Description();

 private:
  void OnFrame() override;
};

}  // namespace Varnholt::Client
