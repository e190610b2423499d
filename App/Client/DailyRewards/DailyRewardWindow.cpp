#include "App/Client/DailyRewards/DailyRewardWindow.h"

#include <ranges>

#include "App/Client/DailyRewards/DailyRewardDayView.h"
#include "App/Client/DailyRewards/DailyRewardItemView.h"
#include "App/Client/DailyRewards/DailyRewardPurchasePopUp.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Client/Widgets/CellList.h"
#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Features.h"
#include "Configs/Features/DailyRewardFeatureConfig.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Button.h"
#include "Engine/Ui/Rect.h"
#include "Engine/Ui/ScrollView.h"

namespace Varnholt::Client {

using namespace Common;

DESCRIBE_COMPONENT_WITH(DailyRewardWindow, .Inherits<WindowBase>(), _days, _scrollRect, _activateButton,
                        _paidActivated, _paidInactivated);

void DailyRewardWindow::OnOpened() {
  Subscriptions += _activateButton->Clicked.Subscribe(
      [] { ManagerFactory::Get<UIManager>().Windows.Open<DailyRewardPurchasePopUp>(); });
  auto& changes = ManagerFactory::Get<ChangesManager>();
  // It also changes when the golden pass has been bought.
  Subscriptions += changes.Subscribe<C_DailyRewardCurrentCycle>(
      GetWorld()->SingleEntity<C_DailyRewardCurrentCycle>(), [this] { ShowDays(); });
  for (auto [day] : GetWorld()->Query<>().With<C_DayReward>()) {
    Subscriptions += changes.SubscribeWithoutInvoke<C_DayReward>(
        day, [this, day = day] { ViewOf(GetWorld()->At<C_DayReward>(day)).PlayCollected(); });
  }
}

void DailyRewardWindow::OnAppeared() {
  const int today = GetWorld()->Single<C_DailyRewardCurrentCycle>().CycleDay;
  _scrollRect->FocusOnItem(Engine::Rect::Of(_days->At<DailyRewardDayView>(today).Object()));
}

void DailyRewardWindow::ShowDays() {
  const C_DailyRewardCurrentCycle& cycle = GetWorld()->Single<C_DailyRewardCurrentCycle>();
  _paidActivated->SetActive(cycle.CurrentCyclePurchased);
  _paidInactivated->SetActive(!cycle.CurrentCyclePurchased);
  const int count = static_cast<int>(GetWorld()->Single<C_DailyRewardConfig>().FeatureConfig->Free.size());
  _days->Show<DailyRewardDayView>(std::views::iota(0, count), [&](DailyRewardDayView& view, int day) {
    view.SetDay(day, cycle.CycleDay, count);
  });
  for (auto [entity, day] : GetWorld()->Query<const C_DayReward>()) ViewOf(day).SetData(day, cycle);
}

DailyRewardItemView& DailyRewardWindow::ViewOf(const C_DayReward& day) const {
  const DailyRewardDayView& column = _days->At<DailyRewardDayView>(day.DayIndex);
  return day.IsPaid ? column.Paid() : column.Free();
}

}  // namespace Varnholt::Client
