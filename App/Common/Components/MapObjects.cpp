#include "App/Common/Components/MapObjects.h"

#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE(C_LockableObjectData, IsTurnedOn);
DESCRIBE(C_LockableObjectSpawnerState_Inactive, ShownOnStart);
DESCRIBE(C_ObstacleTransformIdx, Index);
DESCRIBE(C_InteractionButtonData, IsUsed);

}  // namespace Varnholt::Common
