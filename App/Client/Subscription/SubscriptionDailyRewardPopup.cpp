#include "App/Client/Subscription/SubscriptionDailyRewardPopup.h"

#include "Engine/Scene/ComponentClass.h"

namespace Varnholt::Client {

DESCRIBE_COMPONENT_WITH(SubscriptionDailyRewardPopup, .Inherits<WindowBase>());

}  // namespace Varnholt::Client
