#include "App/Client/DailyRewards/DailyRewardDayView.h"

#include "App/Client/DailyRewards/DailyRewardItemView.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Text.h"

namespace Varnholt::Client {

DESCRIBE_COMPONENT(DailyRewardDayView, _free, _paid, _dayNumberText, _currentDay, _passedDay, _futureDay,
                   _wayHere, _wayOn, _litWayHere, _litWayOn);

void DailyRewardDayView::SetDay(int day, int currentDay, int count) {
  _dayNumberText->SetText(std::to_string(day + 1));
  _currentDay->SetActive(day == currentDay);
  _passedDay->SetActive(day < currentDay);
  _futureDay->SetActive(day > currentDay);
  const bool isFirst = day == 0, isLast = day + 1 == count;
  _wayHere->SetActive(!isFirst);
  _wayOn->SetActive(!isLast);
  _litWayHere->SetActive(!isFirst && day <= currentDay);
  _litWayOn->SetActive(!isLast && day < currentDay);
}

}  // namespace Varnholt::Client
