#pragma once

#include "Engine/Scene/Component.h"

namespace Engine {
class Record;
}

namespace Varnholt::Client {

class Confetti;

// What a window shows is worth a party: confetti bursts out as it comes up, and the phone joins in. The sound
// is an AudioSource beside it.
class Celebration final : public Engine::Component {
 public:
  static const Engine::Record& Description();

 private:
  void OnEnabled() override;

  Engine::Ref<Confetti> _confetti;
  int _chips = 40;
};

}  // namespace Varnholt::Client
