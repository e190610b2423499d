#include "App/Common/Messages/UnitMessages.h"

#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE(UnitStateNetworkMessage, EntityId, State);
DESCRIBE(UnitDamageNetworkMessage, TargetEntityId, SourceEntityId, Value);
DESCRIBE(UnitHealNetworkMessage, EntityId, Value);
DESCRIBE(UnitDeathNetworkMessage, EntityId, LastDamageEntity, HasBeenKilledOnce, Loot);
DESCRIBE(UnitSetCanRespawnNetworkMessage, EntityId, CanRespawn);
DESCRIBE(UnitSpawnNetworkMessage, EntityId);
DESCRIBE(RequestRespawnHeroNetworkMessage, RespawnType);
DESCRIBE(ChangeUnitPeacefulStateNetworkMessage, UnitEntityId, PeacefulState);
DESCRIBE(ChangeMonsterStateNetworkMessage, EntityId, State);
DESCRIBE(RequestEnableMonsterNetworkMessage, MonsterFullIdTag);

}  // namespace Varnholt::Common
