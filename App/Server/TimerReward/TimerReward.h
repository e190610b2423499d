#pragma once

#include <optional>

#include "Engine/Core/DateTime.h"

namespace Engine {
class World;
}
namespace Varnholt::Common {
struct ItemAmount;
struct TimerRewardConfig;
}  // namespace Varnholt::Common

namespace Varnholt::Server {

// A reward that comes with time, also while the game is closed: the next of a list that begins again at its
// end.
void AddTimerReward(Engine::World& world);

// What the player may take now, if it is the turn of the reward with this index.
std::optional<Common::ItemAmount> FindReadyReward(const Common::TimerRewardConfig& config, int index,
                                                  Engine::DateTime due, Engine::DateTime now);

}  // namespace Varnholt::Server
