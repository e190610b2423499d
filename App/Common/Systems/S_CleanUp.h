#pragma once

#include "Engine/Ecs/System.h"

// The end of an update: what was destroyed lets go, and flags that hold for one update fall.
namespace Varnholt::Common {

class EntityRegistry;
class S_RemoveUnits;

// Gives back the numbers of destroyed entities.
class S_UnregisterEntity final : public Engine::System {
 public:
  using After = Engine::Systems<S_RemoveUnits>;

 private:
  void OnCreate() override;
  void OnUpdate() override;

  EntityRegistry* _registry = nullptr;
};

// Dead monsters that are not to come back leave once they could.
class S_RemoveUnits final : public Engine::System {
  void OnUpdate() override;
};

class S_StatisticChangesCleanUp final : public Engine::System {
  void OnCreate() override;
  void OnUpdate() override;
};

class S_CleanUpOfferPurchasedTag final : public Engine::System {
  void OnUpdate() override;
};

}  // namespace Varnholt::Common
