#include "App/Common/Components/Identity.h"

#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE(C_EntityId, EntityId);
DESCRIBE(C_FullIdTag, FullIdTag);
DESCRIBE(C_ObjectId, ObjectId);
DESCRIBE(C_Index, Idx);
DESCRIBE(C_Level, Level);
DESCRIBE(C_TargetTime, TargetTime);
DESCRIBE(C_Pause, StartTime);
DESCRIBE(C_Cooldown, StartTime, DurationInSeconds, TimeLeftInSeconds, State);
DESCRIBE(C_Interaction, State, StartTime);

}  // namespace Varnholt::Common
