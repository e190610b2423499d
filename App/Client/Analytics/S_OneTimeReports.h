#pragma once

#include "Engine/Ecs/System.h"

namespace Varnholt::Common {
class S_CompositeGameWorld;
}

namespace Varnholt::Client {

// Tells the analytics, once a map is composed, what they are to hear only once: a new run through the time
// rift, and the groups that tests have put the player into.
class S_OneTimeReports final : public Engine::System {
 public:
  using After = Engine::Systems<Common::S_CompositeGameWorld>;

 private:
  void OnCreate() override;
  void OnUpdate() override;
};

}  // namespace Varnholt::Client
