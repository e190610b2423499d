#include "App/Client/DailyRewards/DailyRewardSync.h"

#include <algorithm>

#include "App/Client/Hud/ResourcePanel.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Features.h"
#include "App/Common/DailyRewards/DayRewards.h"
#include "App/Common/Messages/RewardMessages.h"
#include "App/Common/Systems/S_MessageBase.h"
#include "App/Common/Systems/SystemGroups.h"
#include "ThirdPartyIntegration/Analytics/AnalyticsController.h"
#include "ThirdPartyIntegration/Analytics/ShopAnalytics.h"
#include "Vocabulary/ItemType.h"
#include "Vocabulary/StaticCaches.h"

namespace Varnholt::Client {
namespace {

using namespace Common;

class S_ClientDailyReward final : public S_MessageBase {
  void OnCreate() override {
    On(&S_ClientDailyReward::Enable);
    On(&S_ClientDailyReward::TakeOver);
    On(&S_ClientDailyReward::MarkCollected);
    On(&S_ClientDailyReward::UnlockPaidDays);
  }

  void Enable(const EnableDailyRewardNetworkMessage&) {
    Total().IsAvailable = true;
    Announce<C_DailyRewardTotal>(Calendar());
  }

  void TakeOver(const UpdateDailyRewardNetworkMessage& message) {
    Total().FreeDaysUniqueCollected = message.UniqueFreeCollectedRewardIds;
    Total().PaidDaysUniqueCollected = message.UniquePaidCollectedRewardIds;
    RenewDayRewards(GetWorld(), *GetWorld().Single<C_DailyRewardConfig>().FeatureConfig, Total());
    const std::vector<std::string>& collected = message.CollectedRewardIds;
    for (auto [entity, day] : GetWorld().Query<C_DayReward>())
      day.IsCollected = std::find(collected.begin(), collected.end(), day.Id) != collected.end();
    Cycle() = {.CycleDay = message.CurrentCycleDay,
               .CurrentCyclePurchased = message.IsCurrentCyclePurchased,
               .PreparedToWork = true};
    CountDays();
    Announce<C_DailyRewardTotal>(Calendar());
    Announce<C_DailyRewardCurrentCycle>(Calendar());
  }

  void MarkCollected(const DayRewardsCollectedNetworkMessage& message) {
    const std::vector<std::string>& ids = message.RewardIds;
    for (auto [entity, day] : GetWorld().Query<C_DayReward>()) {
      if (std::find(ids.begin(), ids.end(), day.Id) == ids.end()) continue;
      day.IsCollected = true;
      ShowAndReport(day);
      Announce<C_DayReward>(entity);
    }
    CountDays();
  }

  void ShowAndReport(const C_DayReward& day) {
    const ItemType item = day.ItemAmount.ItemType;
    auto* const resources = Service<UIManager>().Find<ResourcePanel>();
    if (resources && StaticCaches::IsItem(StaticCaches::ResourceItems, item))
      resources->ForceShowResourceItemViewForItemType(item);
    Service<AnalyticsController>().SendEvent(CollectDailyRewardParamContainer{
        .CycleIdx = day.IsPaid ? Total().PaidCyclesPassed : Total().FreeCyclesPassed,
        .DayIdx = day.DayIndex,
        .IsPaid = day.IsPaid});
    if (item != ItemType::HardCurrency) return;
    Service<AnalyticsController>().SendEvent(
        HardCurrencyGetParamContainer{.GetType = HardCurrencyGetType::DailyRewards,
                                      .Amount = day.ItemAmount.Amount,
                                      .AdditionalData = day.IsPaid ? "vip" : "free"});
  }

  void UnlockPaidDays(const DailyRewardGoldenPassPurchasedNetworkMessage&) {
    Cycle().CurrentCyclePurchased = true;
    CountDays();
    Announce<C_DailyRewardCurrentCycle>(Calendar());
  }

  void CountDays() {
    GetWorld().Single<C_DailyRewardDaysForCollect>().Value = CountDaysForCollect(GetWorld(), Cycle());
    Announce<C_DailyRewardDaysForCollect>(Calendar());
  }

  Engine::Entity Calendar() const { return GetWorld().SingleEntity<C_DailyRewardConfig>(); }
  C_DailyRewardTotal& Total() const { return GetWorld().Single<C_DailyRewardTotal>(); }
  C_DailyRewardCurrentCycle& Cycle() const { return GetWorld().Single<C_DailyRewardCurrentCycle>(); }
  template <class T>
  void Announce(Engine::Entity entity) const {
    Service<ChangesManager>().AppendChanges<T>(entity);
  }
};

}  // namespace

void AddDailyRewardSync(Engine::World& world) {
  AddSystems<CoreLogicGroup, S_ClientDailyReward>(world);
}

}  // namespace Varnholt::Client
