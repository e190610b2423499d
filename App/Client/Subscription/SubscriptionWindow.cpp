#include "App/Client/Subscription/SubscriptionWindow.h"

#include "Engine/Scene/ComponentClass.h"

namespace Varnholt::Client {

DESCRIBE_COMPONENT_WITH(SubscriptionWindow, .Inherits<WindowBase>());

}  // namespace Varnholt::Client
