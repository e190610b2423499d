#include "App/Client/Quests/ContentEndPopup.h"

#include "Engine/Scene/ComponentClass.h"

namespace Varnholt::Client {

DESCRIBE_COMPONENT_WITH(ContentEndPopup, .Inherits<WindowBase>());

}  // namespace Varnholt::Client
