#include "App/Client/Subscription/SubscriptionActivatedWindow.h"

#include "Engine/Scene/ComponentClass.h"

namespace Varnholt::Client {

DESCRIBE_COMPONENT_WITH(SubscriptionActivatedWindow, .Inherits<WindowBase>());

}  // namespace Varnholt::Client
