#pragma once

namespace Engine {
class World;
}

namespace Varnholt::Server {

// Raids become available, are paid for and begin.
void AddRaidStart(Engine::World& world);
// Raids are won or lost. To be added after the start.
void AddRaidOutcome(Engine::World& world);
// What can be bought for the hero during a raid.
void AddRaidBonuses(Engine::World& world);

}  // namespace Varnholt::Server
