#pragma once

#include "Engine/Scene/Component.h"

namespace Engine {
class Record;
}

namespace Varnholt::Client {

// For a canvas in the world. Moves what it shows sideways, as far as it would be cut off at the edge of the
// screen.
class StaysOnScreen final : public Engine::Component {
 public:
  static const Engine::Record& Description();

 private:
  void OnFrame() override;
};

}  // namespace Varnholt::Client
