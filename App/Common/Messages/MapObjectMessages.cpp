/*
 * Lists the fields of the map object messages, which WriteMessage and ReadMessage follow when a
 * message becomes bytes and back. The bytes hold the fields in one fixed order, so sender and
 * receiver must have the same lists: a field added or moved here changes what the other side
 * reads.
 */
#include "App/Common/Messages/MapObjectMessages.h"

#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE(ChangeObjectPositionNetworkMessage, EntityId, Position);
DESCRIBE(ChangeObstacleTransformNetworkMessage, EntityId, TransformIdx);
DESCRIBE(RequestMapObjectChangePositionNetworkMessage, ObjectFullIdTag, NewPositionIndex);
DESCRIBE(ChangeStateableObstacleStateNetworkMessage, FullIdTag, StateIdx);
DESCRIBE(RequestInteractionAreaVisibilityNetworkMessage, ObjectFullIdTag, IsVisible);
DESCRIBE(SetInteractionAreaVisibilityNetworkMessage, EntityId, IsVisible);
DESCRIBE(InteractionWithObjectRequestNetworkMessage, ObjectFullIdTag);
DESCRIBE(RequestInteractionWithButtonNetworkMessage, EntityId);
DESCRIBE(RequestTurnOffMapObjectNetworkMessage, ObjectFullIdTag);
DESCRIBE(TurnoffMapObjectNetworkMessage, ObjectFullIdTag);
DESCRIBE(ChestEntityChangeNetworkMessage, EntityId, StartTimeCooldown, IsNeedRemove);

}  // namespace Varnholt::Common
