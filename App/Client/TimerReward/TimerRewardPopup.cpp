#include "App/Client/TimerReward/TimerRewardPopup.h"

#include "Engine/Scene/ComponentClass.h"

namespace Varnholt::Client {

DESCRIBE_COMPONENT_WITH(TimerRewardPopup, .Inherits<WindowBase>());

}  // namespace Varnholt::Client
