#include "App/Client/TimeRift/TimeRiftInfoWindow.h"

#include "Engine/Scene/ComponentClass.h"

namespace Varnholt::Client {

DESCRIBE_COMPONENT_WITH(TimeRiftInfoWindow, .Inherits<WindowBase>());

}  // namespace Varnholt::Client
