#pragma once

namespace Engine {
class World;
}

namespace Varnholt::Common {
enum class RaidLevelStartType;
}

namespace Varnholt::Server {

// Sends the hero to the raid on offer, while no other one runs. He pays when he is there.
void BeginRaid(Engine::World& world, Common::RaidLevelStartType start);

// Raids become available, are paid for and begin.
void AddRaidStart(Engine::World& world);
// Raids are won or lost. To be added after the start.
void AddRaidOutcome(Engine::World& world);
// What can be bought for the hero during a raid.
void AddRaidBonuses(Engine::World& world);

}  // namespace Varnholt::Server
