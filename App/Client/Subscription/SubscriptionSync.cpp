/*
 * Keeps client and server in step about the subscription. One system handles messages: it writes
 * the server's data into the subscription's components and announces the change, or answers a
 * request by sending data. The other polls the store and sends data on news or after a long
 * silence. Both send through SubscriptionManager::SendDataForSync.
 */
#include "App/Client/Subscription/SubscriptionSync.h"

#include "App/Client/Subscription/SubscriptionManager.h"
#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Features.h"
#include "App/Common/Messages/SubscriptionMessages.h"
#include "App/Common/Systems/S_MessageBase.h"
#include "App/Common/Systems/SystemGroups.h"
#include "Engine/Core/Clock.h"

namespace Varnholt::Client {
namespace {

using namespace Common;

class S_ClientSubscription final : public S_MessageBase {
  void OnCreate() override {
    On(&S_ClientSubscription::AskStore);
    On(&S_ClientSubscription::TakeOver);
    On(&S_ClientSubscription::CountDays);
  }

  void AskStore(const SubscriptionSynchronizeDataRequestedNetworkMessage&) {
    Service<SubscriptionManager>().SendDataForSync();
  }

  void TakeOver(const SubscriptionServerDataNetworkMessage& message) {
    GetWorld().Enable<C_SubscriptionActiveTag>(Subscription(), message.IsSubscribed);
    GetWorld().Single<C_SubscriptionInfo>() = {message.FirstTimeBonusApplied, message.SubscriptionExpireDate,
                                               message.DailyRewardReceivedLastTimeDate};
    // Both components are written before either change is announced, so that a listener to one
    // does not read an old value of the other.
    Changes().AppendChanges<C_SubscriptionInfo>(Subscription());
    Changes().AppendChanges<C_SubscriptionActiveTag>(Subscription());
  }

  void CountDays(const SubscriptionDayRewardsCollectedNetworkMessage& message) {
    // Only this date is replaced; the bonus flag and the expiry date keep their values.
    GetWorld().Single<C_SubscriptionInfo>().DailyRewardReceivedLastTimeDate =
        message.DailyRewardReceivedLastTimeDate;
    Changes().AppendChanges<C_SubscriptionInfo>(Subscription());
  }

  Engine::Entity Subscription() const { return GetWorld().SingleEntity<C_SubscriptionTag>(); }
  ChangesManager& Changes() const { return Service<ChangesManager>(); }
};

// Tells the server what the store says, once on each map and again when it says something new: it was late,
// or the subscription has been renewed or has ended.
class S_SubscriptionCheck final : public Engine::System {
  static constexpr double SecondsBetweenQuestions = 1;
  // After so many questions without an answer, the server has to do with what it knows.
  static constexpr int Patience = 10;

  void OnCreate() override { Require<C_SubscriptionTag>(); }

  void OnUpdate() override {
    // The wait starts at 0, so the first update asks at once. It is set anew and not added up, so
    // a frame of 3 seconds still leads to one question.
    _wait -= GetClock().FrameTime();
    if (_wait > 0) return;
    _wait = SecondsBetweenQuestions;
    auto& subscription = ServicesOf(GetWorld()).Need<SubscriptionManager>();
    const std::optional<Engine::SubscriptionRecord> record = subscription.AskStore();
    // The first record differs from the empty optional and so counts as new. The same record in
    // later answers is not sent again.
    const bool isNew = record && record != _record;
    // Only empty answers raise the count, and the test for equality holds once: the tenth empty
    // answer sends data, the eleventh does not.
    const bool isSilent = !record && ++_silence == Patience;
    if (!isNew && !isSilent) return;
    if (isNew) _record = record;
    subscription.SendDataForSync();
  }

  double _wait = 0;
  int _silence = 0;
  std::optional<Engine::SubscriptionRecord> _record;
};

}  // namespace

void AddSubscriptionSync(Engine::World& world) {
  AddSystems<CoreLogicGroup, S_ClientSubscription, S_SubscriptionCheck>(world);
}

}  // namespace Varnholt::Client
