#pragma once

#include <string>
#include <vector>

namespace Engine {
class World;
}

// The calendar of daily rewards: an entity for each day of the free and of the paid track.
namespace Varnholt::Common {

struct DayRewardConfig;
struct DayRewardSerializable;

// A day that gave its unique reward in an earlier cycle gives its common one. `collected` are the rewards
// that the player has taken in this cycle.
void GenerateDayRewardEntities(Engine::World& world, const std::vector<DayRewardConfig>& days,
                               const std::vector<std::string>& uniqueRewardsOfEarlierCycles,
                               const std::vector<DayRewardSerializable>& collected, bool isPaid);
void DestroyDayRewardEntities(Engine::World& world);

std::vector<std::string> GetCollectedRewardIds(Engine::World& world);

}  // namespace Varnholt::Common
