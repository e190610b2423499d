#include "App/Client/DailyRewards/DailyRewardPurchasePopUp.h"

#include "Engine/Scene/ComponentClass.h"

namespace Varnholt::Client {

DESCRIBE_COMPONENT_WITH(DailyRewardPurchasePopUp, .Inherits<WindowBase>());

}  // namespace Varnholt::Client
