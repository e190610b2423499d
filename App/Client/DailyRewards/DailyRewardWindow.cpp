#include "App/Client/DailyRewards/DailyRewardWindow.h"

#include "Engine/Scene/ComponentClass.h"

namespace Varnholt::Client {

DESCRIBE_COMPONENT_WITH(DailyRewardWindow, .Inherits<WindowBase>());

}  // namespace Varnholt::Client
