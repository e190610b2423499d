#include "App/Client/TimeRift/TimeRiftBonusesPopup.h"

#include "Engine/Scene/ComponentClass.h"

namespace Varnholt::Client {

DESCRIBE_COMPONENT_WITH(TimeRiftBonusesPopup, .Inherits<WindowBase>());

}  // namespace Varnholt::Client
