/*
 * Describes a placement and turns its three angles, given in degrees, into one rotation.
 */
#include "Configs/Maps/PlacementConfig.h"

#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE(PlacementConfig, Coords, Offset, Angle, Pitch, Roll);

glm::quat PlacementConfig::Rotation() const {
  // The right-hand factor acts first: the object leans, then turns about the vertical, so Pitch
  // tips it towards its own front whatever its Angle.
  return RotationY(Angle) * glm::quat(glm::radians(glm::vec3(Pitch, 0, Roll)));
}

}  // namespace Varnholt::Common
