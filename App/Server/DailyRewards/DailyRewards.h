#pragma once

namespace Engine {
class World;
}

namespace Varnholt::Server {

// The calendar: a reward for each day on which the game is played, and a second one with the golden pass.
//
// 1. It moves on by one day, however long the player was away: when a map starts or the game comes back
//    from a rest, and never during play.
// 2. Until the cycle ends, the days that have come can be collected in any order. What is left then comes by
//    itself.
// 3. What a day gives and that it is collected are saved together.
void AddDailyRewards(Engine::World& world);

}  // namespace Varnholt::Server
