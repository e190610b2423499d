#include "App/Client/Lockables/LockableObjectRocketView.h"

#include "Engine/Scene/ComponentClass.h"

namespace Varnholt::Client {

DESCRIBE_COMPONENT_WITH(LockableObjectRocketView, .Inherits<LockableObjectView>(), _vfxsParent, _vfxs);

}  // namespace Varnholt::Client
