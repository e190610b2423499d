#include "App/Common/Saves/MapObjectSaves.h"

#include "Engine/Records/Record.h"

namespace Varnholt::Common {

#define DESCRIBE_MAP_OBJECT(T, ...) DESCRIBE_WITH(T, .Inherits<AMapObjectSerializable>(), __VA_ARGS__)

DESCRIBE_WITH(MapSerializable, .DocumentId("ObjectId"), ObjectId, MapName, Version);
DESCRIBE_WITH(AMapObjectSerializable, .DocumentId("ObjectId"), ObjectId, MapId, EntityId);
DESCRIBE_MAP_OBJECT(HexSerializable, HexId, IsShown, IsUnlocked);
DESCRIBE_MAP_OBJECT(UnlockerSerializable, LockableEntityId, IsShown, IsUnlocked, Inventory);
DESCRIBE_MAP_OBJECT(ConverterSerializable, Id, Inventory, CurrentContractStartTime);
DESCRIBE_MAP_OBJECT(ContractProviderSerializable, Id, Inventory, CurrentContractStartTime,
                    WasCompletedContracts);
DESCRIBE_MAP_OBJECT(WorkbenchSerializable, Id, Inventory, CurrentContractIdx, CurrentContractStartTime,
                    LastFinishedContractIdx);
DESCRIBE_MAP_OBJECT(ChestSerializable, ChestId, IsShown, IsDissolved, CooldownStartTime);
DESCRIBE_MAP_OBJECT(ObstacleSerializable, Id, IsInteractionAreaShown, TransformIdx);
DESCRIBE_MAP_OBJECT(StateableObstacleSerializable, Id, IsInteractionAreaShown, StateIdx, TransformIdx);
DESCRIBE_MAP_OBJECT(DepositSerializable, Id);
DESCRIBE_WITH(NonRecoverableDepositSerializable, .Inherits<DepositSerializable>(), Hp, PartialDamage,
              RemainingResourceAmount, MaxResourceAmount);
DESCRIBE_MAP_OBJECT(LockableObjectSerializable, Id, IsShown, IsUnlocked, IsTurnedOn, IsInteractionAreaShown);
DESCRIBE_MAP_OBJECT(TeleportSerializable, Id, IsShown, IsUnlocked);
DESCRIBE_MAP_OBJECT(MonsterSerializable, Id, State, PeacefulState);
DESCRIBE_MAP_OBJECT(InteractionButtonSerializable, Id, IsUsed);

}  // namespace Varnholt::Common
