#include "Configs/OfferObjects/OfferObjectConfig.h"

#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE_WITH(OfferObjectTypeConfig, .Inherits<CollidersConfig>(), Type);
DESCRIBE_WITH(OfferObjectConfig, .Inherits<PlacementConfig>(), Type, FullIdTag, OfferId);

}  // namespace Varnholt::Common
