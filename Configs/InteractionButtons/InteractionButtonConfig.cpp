/*
 * Describes a kind of button and a button placed on a map, each on top of its inherited fields.
 */
#include "Configs/InteractionButtons/InteractionButtonConfig.h"

#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE_WITH(InteractionButtonTypeConfig, .Inherits<CollidersConfig>().TextKey("UseTextKey", "UI"),
              UseTextKey, Type);
DESCRIBE_WITH(InteractionButtonConfig, .Inherits<PlacementConfig>(), FullIdTag, Scenario, Type);

}  // namespace Varnholt::Common
