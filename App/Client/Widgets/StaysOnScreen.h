#pragma once

#include "Engine/Scene/Component.h"

namespace Engine {
class Record;
}

namespace Varnholt::Client {

// For a part of a canvas in the world. Moves what it shows sideways, as far as the edge of the screen would
// cut it off. What stands at something that leaves the screen goes with it.
class StaysOnScreen final : public Engine::Component {
 public:
  static const Engine::Record& Description();

 private:
  void OnFrame() override;

  // How much of the screen's width stays free at both edges, for example for the HUD's buttons.
  float _gap = 0.03f;
};

}  // namespace Varnholt::Client
