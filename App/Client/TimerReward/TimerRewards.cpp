/*
 * Works out the next timer reward and the time until it from the config and the world. Nothing is
 * stored, so callers can ask in each frame.
 */
#include "App/Client/TimerReward/TimerRewards.h"

#include "App/Common/Components/Features.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Items/RewardItem.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/Common/Skins/SkinsUtils.h"
#include "Configs/GameConfig.h"
#include "Engine/Core/Clock.h"
#include "Engine/Ecs/World.h"

namespace Varnholt::Client {

using namespace Common;

const TimerRewardConfig& GetTimerRewardConfig() {
  return ManagerFactory::Get<ConfigManager>().GetGameConfig().PeriodicEventsConfig.TimerRewardConfig;
}

ItemAmount GetNextTimerReward(Engine::World& world) {
  const ItemAmounts& rewards = GetTimerRewardConfig().Rewards;
  const auto index = static_cast<size_t>(world.Single<C_TimerReward>().CurrentIndex);
  // The index wraps around: with 5 rewards, index 7 gives the one at position 2. The list must not
  // be empty, as there is no remainder by zero.
  return ExchangeOwnedSkin(world, ToRewardItem(rewards[index % rewards.size()]));
}

Engine::TimeSpan TimeToTimerReward(Engine::World& world) {
  return world.At<C_TargetTime>(world.SingleEntity<C_TimerReward>()).TargetTime - world.GetClock().UtcNow();
}

}  // namespace Varnholt::Client
