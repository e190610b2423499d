#pragma once

#include <string>
#include <vector>

namespace Engine {
class World;
}

// The calendar of daily rewards: an entity for each day of the free and of the paid track.
namespace Varnholt::Common {

struct C_DailyRewardCurrentCycle;
struct C_DailyRewardTotal;
struct C_DayReward;
struct DailyRewardFeatureConfig;
struct DayRewardConfig;
struct DayRewardSerializable;
struct ItemAmount;

// A day that gave its unique reward in an earlier cycle gives its common one. `collected` are the rewards
// that the player has taken in this cycle.
void GenerateDayRewardEntities(Engine::World& world, const std::vector<DayRewardConfig>& days,
                               const std::vector<std::string>& uniqueRewardsOfEarlierCycles,
                               const std::vector<DayRewardSerializable>& collected, bool isPaid);

// Begins the next cycle: all days hold what they give in it, and nothing is collected.
void RenewDayRewards(Engine::World& world, const DailyRewardFeatureConfig& config,
                     const C_DailyRewardTotal& total);

// What the hero gets on this day. A unique reward that is of no use to him gives way to the common one, and
// an outfit that he has to its price.
ItemAmount GetDayGift(Engine::World& world, const C_DayReward& day);

std::vector<std::string> GetCollectedRewardIds(Engine::World& world);

// Whether the day has come, and the player may have its reward.
bool CanBeCollected(const C_DayReward& day, const C_DailyRewardCurrentCycle& cycle);
int CountDaysForCollect(Engine::World& world, const C_DailyRewardCurrentCycle& cycle);

}  // namespace Varnholt::Common
