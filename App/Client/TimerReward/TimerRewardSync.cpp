/*
 * Stores what the server says of the timer reward, its index and its target time, on the entity
 * that the panel and the popup read through TimerRewards.
 */
#include "App/Client/TimerReward/TimerRewardSync.h"

#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Features.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Messages/RewardMessages.h"
#include "App/Common/Systems/S_MessageBase.h"
#include "App/Common/Systems/SystemGroups.h"

namespace Varnholt::Client {
namespace {

using namespace Common;

class S_TimerReward final : public S_MessageBase {
  void OnCreate() override { On(&S_TimerReward::TakeOver); }

  void TakeOver(const TimerRewardUpdateDataNetworkMessage& message) {
    const Engine::Entity reward = GetWorld().SingleEntity<C_TimerReward>();
    GetWorld().At<C_TimerReward>(reward).CurrentIndex = message.CurrentRewardIndex;
    GetWorld().At<C_TargetTime>(reward).TargetTime = message.TargetTime;
    // Only the target time is announced, and only after both values are in place, so a subscriber
    // woken by it finds the new index too.
    ServicesOf(GetWorld()).Need<ChangesManager>().AppendChanges<C_TargetTime>(reward);
  }
};

}  // namespace

void AddTimerRewardSync(Engine::World& world) {
  AddSystems<CoreLogicGroup, S_TimerReward>(world);
}

}  // namespace Varnholt::Client
