#pragma once

namespace Engine {
class World;
}

namespace Varnholt::Server {

// Raids become available, are paid for and begin.
void AddRaidStart(Engine::World& world);
// They are won or lost. After the start.
void AddRaidOutcome(Engine::World& world);
// What can be bought for the hero while he is there.
void AddRaidBonuses(Engine::World& world);

}  // namespace Varnholt::Server
