#pragma once

#include "Engine/Ecs/System.h"

namespace Varnholt::Common {

class ChangesManager;

// Counts cooldowns down. Each of their states lasts at least one whole update, so that every system sees it.
class S_CooldownUpdate final : public Engine::System {
  void OnCreate() override;
  void OnUpdate() override;

  ChangesManager* _changes = nullptr;
};

// Takes away what was only to live until its cooldown ends.
class S_RemoveAfterCooldown final : public Engine::System {
  void OnUpdate() override;
};

}  // namespace Varnholt::Common
