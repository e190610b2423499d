#pragma once

#include "Engine/Ecs/System.h"

namespace Varnholt::Common {

struct RaidLevelConfig;
struct RaidLevelLocator;
struct RaidsConfig;

// Whether the map that is being played is a raid.
bool IsOnRaid(Engine::World& world);

// Puts the raid level for the hero's level on offer: the first one that is meant for it, or else the last.
void UpdateActualRaidLevel(Engine::World& world, Engine::Entity raids, int heroLevel);

// The level that a save names. Null when the design data no longer have it.
const RaidLevelConfig* FindRaidLevel(const RaidsConfig& config, const RaidLevelLocator& locator);

// The raid is over, and nothing of it counts for the next one.
void ForgetRaid(Engine::World& world, Engine::Entity raids);

// Keeps the offer right while the hero grows. A raid that was chosen or is being played
// stays as it is.
class S_RaidLevelActualize final : public Engine::System {
  void OnUpdate() override;
};

}  // namespace Varnholt::Common
