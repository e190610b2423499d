#include "App/Common/Components/Lockables.h"

#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE(CS_ShowRequirements, Requirement);
DESCRIBE(CS_UnlockRequirements, Requirement);

}  // namespace Varnholt::Common
