#include "App/Client/DailyRewards/DailyRewardLastDayPopUp.h"

#include "Engine/Scene/ComponentClass.h"

namespace Varnholt::Client {

DESCRIBE_COMPONENT_WITH(DailyRewardLastDayPopUp, .Inherits<WindowBase>());

}  // namespace Varnholt::Client
