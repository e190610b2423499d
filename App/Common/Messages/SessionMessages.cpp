#include "App/Common/Messages/SessionMessages.h"

#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE(ConnectionEstablishedNetworkMessage);
DESCRIBE(UpdateGameDataRequestNetworkMessage, MapId, SpawnPoint);
DESCRIBE(UpdateGameDataNetworkMessage);
DESCRIBE(ChangeMapRequestNetworkMessage, MapId);
DESCRIBE(PauseNetworkMessage);
DESCRIBE(UnpauseNetworkMessage);
DESCRIBE(StopPlayingRequestNetworkMessage);

}  // namespace Varnholt::Common
