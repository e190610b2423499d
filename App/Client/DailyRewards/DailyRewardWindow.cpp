#include "App/Client/DailyRewards/DailyRewardWindow.h"

#include <cmath>
#include <numeric>
#include <vector>

#include "App/Client/DailyRewards/DailyRewardDayView.h"
#include "App/Client/DailyRewards/DailyRewardItemView.h"
#include "App/Client/DailyRewards/DailyRewardPurchasePopUp.h"
#include "App/Client/Localization/LocalizationManager.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Client/Widgets/CellList.h"
#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Features.h"
#include "App/Common/DailyRewards/DayRewards.h"
#include "Configs/Features/DailyRewardFeatureConfig.h"
#include "Engine/Motion/TransformTweens.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Button.h"
#include "Engine/Ui/Rect.h"
#include "Engine/Ui/ScrollView.h"
#include "Engine/Ui/Text.h"

namespace Varnholt::Client {

using namespace Common;

DESCRIBE_COMPONENT_WITH(DailyRewardWindow, .Inherits<WindowBase>(), _days, _scrollRect, _dayText,
                        _activateButton, _paidActivated, _paidInactivated);

void DailyRewardWindow::OnOpened() {
  Subscriptions += _activateButton->Clicked.Subscribe(
      [] { ManagerFactory::Get<UIManager>().Windows.Open<DailyRewardPurchasePopUp>(); });
  auto& changes = ManagerFactory::Get<ChangesManager>();
  // The cycle changes with the day, and when the golden pass has been bought.
  Subscriptions += changes.Subscribe<C_DailyRewardCurrentCycle>(
      GetWorld()->SingleEntity<C_DailyRewardCurrentCycle>(), [this] { ShowDays(); });
  for (auto [day] : GetWorld()->Query<>().With<C_DayReward>()) {
    Subscriptions += changes.SubscribeWithoutInvoke<C_DayReward>(
        day, [this, day = day] { ViewOf(GetWorld()->At<C_DayReward>(day)).PlayCollected(); });
  }
  ShowToday();
}

// Scrolls to the current day. All days pop up, those around it first.
void DailyRewardWindow::ShowToday() {
  const int today = GetWorld()->Single<C_DailyRewardCurrentCycle>().CycleDay;
  if (today >= CountDays()) return;
  _scrollRect->FocusOnItem(Engine::Rect::Of(_days->At<DailyRewardDayView>(today).Object()));
  for (int day = 0; day < CountDays(); ++day) {
    Engine::ScaleTo(_days->At<DailyRewardDayView>(day).Object(), 1, 0.3)
        .From(0.5f)
        .Ease(Engine::Ease::OutBack)
        .Delay(0.05 * (1 + std::abs(day - today)));
  }
}

void DailyRewardWindow::ShowDays() {
  const C_DailyRewardCurrentCycle& cycle = GetWorld()->Single<C_DailyRewardCurrentCycle>();
  _paidActivated->SetActive(cycle.CurrentCyclePurchased);
  _paidInactivated->SetActive(!cycle.CurrentCyclePurchased);
  _dayText->SetText(ManagerFactory::Get<LocalizationManager>().GetLocalizedSmartString("DailyRewards", "day",
                                                                                       {cycle.CycleDay + 1}));
  std::vector<int> days(CountDays());
  std::iota(days.begin(), days.end(), 0);
  _days->Show<DailyRewardDayView>(
      days, [&](DailyRewardDayView& view, int day) { view.SetDay(day, cycle.CycleDay, CountDays()); });
  for (auto [entity, day] : GetWorld()->Query<const C_DayReward>()) {
    C_DayReward seen = day;
    if (!day.IsCollected) seen.ItemAmount = GetDayGift(*GetWorld(), day);
    ViewOf(day).SetData(seen, cycle);
  }
}

int DailyRewardWindow::CountDays() const {
  return static_cast<int>(GetWorld()->Single<C_DailyRewardConfig>().FeatureConfig->Free.size());
}

DailyRewardItemView& DailyRewardWindow::ViewOf(const C_DayReward& day) const {
  const DailyRewardDayView& column = _days->At<DailyRewardDayView>(day.DayIndex);
  return day.IsPaid ? column.Paid() : column.Free();
}

}  // namespace Varnholt::Client
