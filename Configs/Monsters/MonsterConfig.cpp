/*
 * Describes a monster placed on a map to the record system, together with the placement fields
 * that it inherits.
 */
#include "Configs/Monsters/MonsterConfig.h"

#include "Configs/Monsters/MonsterType.h"
#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE_WITH(MonsterConfig, .Inherits<PlacementConfig>(), Id, FullIdTag, Type, IsHidden, HasOnlyOneLife,
              PeacefulState, ShieldDepositIds);

}  // namespace Varnholt::Common
