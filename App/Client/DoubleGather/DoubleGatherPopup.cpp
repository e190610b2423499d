#include "App/Client/DoubleGather/DoubleGatherPopup.h"

#include "Engine/Scene/ComponentClass.h"

namespace Varnholt::Client {

DESCRIBE_COMPONENT_WITH(DoubleGatherPopup, .Inherits<WindowBase>());

}  // namespace Varnholt::Client
