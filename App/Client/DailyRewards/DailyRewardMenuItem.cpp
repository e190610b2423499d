#include "App/Client/Hud/MenuItem.h"
#include "App/Client/Quests/ClientQuestManager.h"
#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Features.h"
#include "App/Common/Components/Quests.h"
#include "Configs/Features/DailyRewardFeatureConfig.h"
#include "Engine/Ecs/World.h"
#include "Engine/Scene/ComponentClass.h"

namespace Varnholt::Client {
namespace {

using namespace Common;

// The button of the reward calendar. It is there as soon as the player has the calendar, and marked while
// rewards wait, but not during the first quests.
class DailyRewardMenuItem final : public MenuItem {
 public:
  static const Engine::Record& Description();

 private:
  void OnWorldSet(Engine::World& world) override {
    _world = world;
    const Engine::Entity calendar = world.SingleEntity<C_DailyRewardConfig>();
    auto& changes = ManagerFactory::Get<ChangesManager>();
    const auto show = [this] { Show(); };
    Subscriptions += changes.SubscribeWithoutInvoke<C_DailyRewardTotal>(calendar, show);
    Subscriptions += changes.SubscribeWithoutInvoke<C_DailyRewardDaysForCollect>(calendar, show);
    Subscriptions +=
        changes.SubscribeWithoutInvoke<C_QuestLocator>(world.SingleEntity<C_ActiveQuestTag>(), show);
    Show();
  }

  void Show() {
    SetShown(_world->Single<C_DailyRewardTotal>().IsAvailable);
    const int lastQuietQuest =
        _world->Single<C_DailyRewardConfig>().FeatureConfig->GlobalQuestIdForNotificationActivation;
    const bool isQuiet =
        ManagerFactory::Get<ClientQuestManager>().GetCurrentQuestGlobalIndex() <= lastQuietQuest;
    SetBadge(isQuiet ? 0 : _world->Single<C_DailyRewardDaysForCollect>().Value);
  }

  Engine::Ref<Engine::World> _world;
};

DESCRIBE_COMPONENT_WITH(DailyRewardMenuItem, .Inherits<MenuItem>());

}  // namespace
}  // namespace Varnholt::Client
