#pragma once

#include "Engine/Core/DateTime.h"
#include "Vocabulary/ItemAmount.h"

namespace Engine {
class World;
}
namespace Varnholt::Common {
struct TimerRewardConfig;
}

// What is shown of the reward that comes with time.
namespace Varnholt::Client {

const Common::TimerRewardConfig& GetTimerRewardConfig();
Common::ItemAmount GetNextTimerReward(Engine::World& world);
// How long until the reward can be claimed. Zero or less when it can be claimed now.
Engine::TimeSpan TimeToTimerReward(Engine::World& world);

}  // namespace Varnholt::Client
