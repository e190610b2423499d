/*
 * Hands out the rewards of a rotating list, one for each wait that has run out. The index of the
 * next reward and its due time sit on the entity with C_TimerReward, and both the claim handler
 * and the update work on them. A claim passes FindReadyReward, queues the gain, moves the index on
 * and starts the next wait through Restart, which stores, saves and tells the client.
 */
#include "App/Server/TimerReward/TimerReward.h"

#include "App/Common/Components/Features.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Items/InventoryUtils.h"
#include "App/Common/Items/RewardItem.h"
#include "App/Common/Messages/RewardMessages.h"
#include "App/Common/Saves/IStorageManager.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/Common/Systems/S_MessageBase.h"
#include "App/Common/Systems/SystemGroups.h"
#include "App/Server/Transactions/ServerTransactionManager.h"
#include "Configs/GameConfig.h"
#include "Engine/Core/Clock.h"
#include "Vocabulary/EngineLoggerUtils.h"

namespace Varnholt::Server {
namespace {

using namespace Common;

class S_TimerReward final : public S_MessageBase {
  void OnCreate() override {
    Require<C_TimerReward>();
    On(&S_TimerReward::Claim);
  }

  void OnUpdate() override {
    HandleMessages();
    // The first reward is there at once, so that the player finds out what it is.
    if (!DueTime().IsSet() && !Config().Rewards.empty() && HasToken(GetWorld(), Config().EnableToken))
      Restart(GetClock().UtcNow());
  }

  void Claim(const TimerRewardClaimRequestNetworkMessage&) {
    const Engine::DateTime now = GetClock().UtcNow();
    int& index = GetWorld().Single<C_TimerReward>().CurrentIndex;
    const std::optional<ItemAmount> reward = FindReadyReward(Config(), index, DueTime(), now);
    if (!reward) {
      return EngineLoggerUtils::Error("S_TimerReward", "Request reward before timer end {}",
                                      Engine::ToIntervalText(DueTime() - now));
    }
    // The gain is only queued here; the inventory changes when ServerTransactionManager next
    // applies its transactions.
    Service<ServerTransactionManager>().AddTransaction(Transaction::Gain(*reward));
    // With 3 rewards, index 2 becomes (2 + 1) % 3 = 0. This has to come before Restart, which
    // saves and sends the index.
    index = static_cast<int>((static_cast<size_t>(index) + 1) % Config().Rewards.size());
    // The new wait counts from the claim, not from the old due time, so a late claim earns one
    // reward and not several.
    Restart(now + Config().Time());
  }

  void Restart(Engine::DateTime due) {
    DueTime() = due;
    Service<IStorageManager>().SaveData(Reward());
    Send(TimerRewardUpdateDataNetworkMessage{
        .TargetTime = due, .CurrentRewardIndex = GetWorld().Single<C_TimerReward>().CurrentIndex});
  }

  Engine::Entity Reward() const { return GetWorld().SingleEntity<C_TimerReward>(); }
  Engine::DateTime& DueTime() const { return GetWorld().At<C_TargetTime>(Reward()).TargetTime; }
  const TimerRewardConfig& Config() const {
    return Service<ConfigManager>().GetGameConfig().PeriodicEventsConfig.TimerRewardConfig;
  }
};

}  // namespace

void AddTimerReward(Engine::World& world) {
  AddSystems<CoreLogicGroup, S_TimerReward>(world);
}

std::optional<ItemAmount> FindReadyReward(const TimerRewardConfig& config, int index, Engine::DateTime due,
                                          Engine::DateTime now) {
  // A claim at exactly the due time is allowed. The empty list must be refused here, because the
  // next line divides by its size.
  if (!due.IsSet() || now < due || config.Rewards.empty()) return std::nullopt;
  return ToRewardItem(config.Rewards[static_cast<size_t>(index) % config.Rewards.size()]);
}

}  // namespace Varnholt::Server
