#include "App/Client/Subscription/SubscriptionSync.h"

#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Features.h"
#include "App/Common/Messages/SubscriptionMessages.h"
#include "App/Common/Systems/S_MessageBase.h"
#include "App/Common/Systems/SystemGroups.h"

namespace Varnholt::Client {
namespace {

using namespace Common;

class S_ClientSubscription final : public S_MessageBase {
  void OnCreate() override {
    On(&S_ClientSubscription::TakeOver);
    On(&S_ClientSubscription::CountDays);
  }

  void TakeOver(const SubscriptionServerDataNetworkMessage& message) {
    GetWorld().Enable<C_SubscriptionActiveTag>(Subscription(), message.IsSubscribed);
    GetWorld().Single<C_SubscriptionInfo>() = {message.FirstTimeBonusApplied, message.SubscriptionExpireDate,
                                               message.DailyRewardReceivedLastTimeDate};
    Changes().AppendChanges<C_SubscriptionInfo>(Subscription());
    Changes().AppendChanges<C_SubscriptionActiveTag>(Subscription());
  }

  void CountDays(const SubscriptionDayRewardsCollectedNetworkMessage& message) {
    GetWorld().Single<C_SubscriptionInfo>().DailyRewardReceivedLastTimeDate =
        message.DailyRewardReceivedLastTimeDate;
    Changes().AppendChanges<C_SubscriptionInfo>(Subscription());
  }

  Engine::Entity Subscription() const { return GetWorld().SingleEntity<C_SubscriptionTag>(); }
  ChangesManager& Changes() const { return Service<ChangesManager>(); }
};

}  // namespace

void AddSubscriptionSync(Engine::World& world) {
  AddSystems<CoreLogicGroup, S_ClientSubscription>(world);
}

}  // namespace Varnholt::Client
