#pragma once

#include "Engine/Ecs/System.h"

// Systems for the end of an update. They tidy up after entities that are gone, and switch off the tags that
// hold for one update only.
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

// Destroys monsters that have died for good, once the player has seen them vanish.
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
