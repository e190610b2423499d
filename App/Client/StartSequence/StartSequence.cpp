#include "App/Client/StartSequence/StartSequence.h"

#include <memory>

#include "App/Client/DailyRewards/DailyRewardLastDayPopUp.h"
#include "App/Client/DailyRewards/DailyRewardWindow.h"
#include "App/Client/Dialogs/DialogViewController.h"
#include "App/Client/LoadingScreen/LoadingScreenManager.h"
#include "App/Client/Offers/DynamicOfferButtonsPanel.h"
#include "App/Client/Quests/ClientQuestManager.h"
#include "App/Client/Scenarios/ScenarioManager.h"
#include "App/Client/Session/ClientGameManager.h"
#include "App/Client/Subscription/SubscriptionManager.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Common/Components/Features.h"
#include "App/Common/Services/DiContext.h"
#include "App/Common/Systems/SystemGroups.h"
#include "Configs/Features/DailyRewardFeatureConfig.h"
#include "Engine/Core/Clock.h"

namespace Varnholt::Client {

using namespace Common;

namespace {

// A step is over as soon as nobody holds this any more and all windows are closed, however that came.
using Showing = std::shared_ptr<void>;
// Returns false while it cannot tell yet what there is to show.
using Step = bool (*)(Engine::World&, const Showing&);

bool OfferSubscription(Engine::World& world, const Showing&) {
  ServicesOf(world).Need<SubscriptionManager>().TryShowOffer(SubscriptionWindowOpenType::GameStart);
  return true;
}

// The client keeps the day that the calendar had when this world was made. Only the server has moved it on
// since.
bool IsFirstStartOfDay(Engine::World& world) {
  return world.Single<C_DailyRewardTotal>().AdvanceDayTime < world.GetClock().Now().Date();
}

bool ShowCalendar(Engine::World& world, const Showing&) {
  if (!world.Single<C_DailyRewardTotal>().IsAvailable) return true;
  const C_DailyRewardCurrentCycle& cycle = world.Single<C_DailyRewardCurrentCycle>();
  if (!cycle.PreparedToWork) return false;
  WindowsManager& windows = ServicesOf(world).Need<UIManager>().Windows;
  if (world.Single<C_DailyRewardDaysForCollect>().Value > 0) windows.Open<DailyRewardWindow>();
  const size_t days = world.Single<C_DailyRewardConfig>().FeatureConfig->Free.size();
  if (static_cast<size_t>(cycle.CycleDay) + 1 == days && IsFirstStartOfDay(world))
    windows.Open<DailyRewardLastDayPopUp>();
  return true;
}

bool ShowOffers(Engine::World& world, const Showing& showing) {
  auto* const offers = ServicesOf(world).Need<UIManager>().Find<DynamicOfferButtonsPanel>();
  if (offers && offers->IsActive()) offers->ShowOfferAtStart([held = showing]() mutable { held.reset(); });
  return true;
}

// A new player first has to find out how to walk.
bool LookAtQuest(Engine::World& world, const Showing&) {
  auto& quests = ServicesOf(world).Need<ClientQuestManager>();
  if (quests.GetCurrentQuestGlobalIndex() > 0) quests.LookAtPointer();
  return true;
}

constexpr Step Steps[] = {
    OfferSubscription,
    ShowCalendar,
    ShowOffers,
    LookAtQuest,
};

// A step that does not know for so long what to show is left out, so that the others come.
constexpr double SecondsOfPatience = 5;

class S_StartSequence final : public Engine::System {
  void OnUpdate() override {
    bool& isFinished = ManagerFactory::Get<ClientGameManager>().State.IsStartSequenceFinished;
    // The loading screen must not hide any step from the player.
    if (!isFinished && ManagerFactory::Get<LoadingScreenManager>().IsShowed()) return;
    while (!isFinished && IsStepOver()) {
      if (_next == std::size(Steps)) {
        isFinished = true;
      } else if (!TryNextStep()) {
        return;
      }
    }
    if (isFinished) SwitchOn(false);
  }

  // A window would cover what scenes show to the player, and what somebody says to him.
  bool IsStepOver() const {
    const UIManager& ui = ServicesOf(GetWorld()).Need<UIManager>();
    const auto* const dialogs = ui.Find<DialogViewController>();
    return _showing.expired() && ui.Windows.OpenedCount() == 0 && !(dialogs && dialogs->IsTalking()) &&
           !ServicesOf(GetWorld()).Need<ScenarioManager>().IsShowingSomething();
  }

  bool TryNextStep() {
    const Showing showing = std::make_shared<int>();
    _showing = showing;
    _waited += GetClock().FrameTime();
    if (!Steps[_next](GetWorld(), showing) && _waited < SecondsOfPatience) return false;
    _waited = 0;
    ++_next;
    return true;
  }

  size_t _next = 0;
  double _waited = 0;
  std::weak_ptr<void> _showing;
};

}  // namespace

void AddStartSequence(Engine::World& world) {
  AddSystems<PostLogicGroup, S_StartSequence>(world);
}

}  // namespace Varnholt::Client
