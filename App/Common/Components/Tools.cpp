#include "App/Common/Components/Tools.h"

#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE(C_ToolType, ToolType);
DESCRIBE(C_AttackableEntitiesCountInFOVOfActiveTool, Count);
DESCRIBE(C_ActiveToolLastUsageTime, LastUsageTime);

}  // namespace Varnholt::Common
