#pragma once

#include "Engine/Ecs/System.h"

namespace Varnholt::Common {

// Puts the raid level for the hero's level on offer: the first one that is meant for it, or else the last.
void UpdateActualRaidLevel(Engine::World& world, Engine::Entity raids, int heroLevel);

// Keeps the offer right while the hero grows. A raid that was chosen or is being played
// stays as it is.
class S_RaidLevelActualize final : public Engine::System {
  void OnUpdate() override;
};

}  // namespace Varnholt::Common
