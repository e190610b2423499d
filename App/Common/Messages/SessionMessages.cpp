/*
 * Lists the fields of the messages about the connection and the played map for writing and reading
 * them as bytes.
 */
#include "App/Common/Messages/SessionMessages.h"

#include "App/Common/Saves/GameSerializable.h"
#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE(ConnectionEstablishedNetworkMessage);
DESCRIBE(UpdateGameDataRequestNetworkMessage, MapId, SpawnPoint);
// The header only declares GameSerializable; its full definition comes from the include above.
DESCRIBE_WITH(UpdateGameDataNetworkMessage, .Packed("GameSerializable"), GameSerializable);
DESCRIBE(ChangeMapRequestNetworkMessage, MapId);
DESCRIBE(PauseNetworkMessage);
DESCRIBE(UnpauseNetworkMessage);
DESCRIBE(StopPlayingRequestNetworkMessage);

}  // namespace Varnholt::Common
