#include "App/Common/Messages/LockableMessages.h"

#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE(LockableShowNetworkMessage, EntityId);
DESCRIBE(LockableUnlockNetworkMessage, EntityId);
DESCRIBE(UnlockHexWithAnimationCompleteNetworkMessage, EntityId);
DESCRIBE(ChangeLockableObjectSpawnerStateNetworkMessage, EntityId, State, MonsterEntityId);

}  // namespace Varnholt::Common
