#include "App/Client/StartSequence/StartSequence.h"

#include <memory>

#include "App/Client/LoadingScreen/LoadingScreenManager.h"
#include "App/Client/Offers/DynamicOfferButtonsPanel.h"
#include "App/Client/Quests/ClientQuestManager.h"
#include "App/Client/Session/ClientGameManager.h"
#include "App/Client/Subscription/SubscriptionManager.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Common/Systems/SystemGroups.h"

namespace Varnholt::Client {

using namespace Common;

namespace {

// A step is over as soon as nobody holds this any more and all windows are closed, however that came.
using Showing = std::shared_ptr<void>;

void OfferSubscription(const Showing&) {
  auto& subscription = ManagerFactory::Get<SubscriptionManager>();
  if (subscription.HasOfferToken()) subscription.TryShowOffer(SubscriptionWindowOpenType::GameStart);
}

void ShowOffers(const Showing& showing) {
  auto* const offers = ManagerFactory::Get<UIManager>().Find<DynamicOfferButtonsPanel>();
  if (offers && offers->IsActive()) offers->ShowOffersAtStart([held = showing]() mutable { held.reset(); });
}

// A new player first has to find out how to walk.
void LookAtQuest(const Showing&) {
  auto& quests = ManagerFactory::Get<ClientQuestManager>();
  if (quests.GetCurrentQuestGlobalIndex() > 0) quests.LookAtPointer();
}

constexpr void (*Steps[])(const Showing&) = {
    OfferSubscription,
    ShowOffers,
    LookAtQuest,
};

class S_StartSequence final : public Engine::System {
  void OnUpdate() override {
    bool& isFinished = ManagerFactory::Get<ClientGameManager>().State.IsStartSequenceFinished;
    // The player shall see all of it.
    if (!isFinished && ManagerFactory::Get<LoadingScreenManager>().IsShowed()) return;
    while (!isFinished && _showing.expired() && ManagerFactory::Get<UIManager>().Windows.OpenedCount() == 0) {
      const Showing showing = std::make_shared<int>();
      _showing = showing;
      if (_next < std::size(Steps)) {
        Steps[_next++](showing);
      } else {
        isFinished = true;
      }
    }
    if (isFinished) SwitchOn(false);
  }

  size_t _next = 0;
  std::weak_ptr<void> _showing;
};

}  // namespace

void AddStartSequence(Engine::World& world) {
  AddSystems<PostLogicGroup, S_StartSequence>(world);
}

}  // namespace Varnholt::Client
