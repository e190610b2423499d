#include "Configs/Colliders/ColliderConfig.h"

#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE(ColliderConfig, Type, Offset, Radius, Width, Height, Angle);
DESCRIBE(InteractionAreaConfig, Angle, DistanceFromObjectCenter, Radius, Visibility, AreaType);
DESCRIBE(CollidersConfig, Colliders, InteractionArea);

}  // namespace Varnholt::Common
