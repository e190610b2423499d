#include "App/Client/DailyRewards/DailyRewardLastDayPopUp.h"

#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Button.h"

namespace Varnholt::Client {

DESCRIBE_COMPONENT_WITH(DailyRewardLastDayPopUp, .Inherits<WindowBase>(), _okButton);

void DailyRewardLastDayPopUp::OnOpened() {
  Subscriptions += _okButton->Clicked.Subscribe([this] { Close(); });
}

}  // namespace Varnholt::Client
