#pragma once

#include "Engine/Records/Enum.h"
#include "Vocabulary/C_Transform.h"

namespace Varnholt::Common {

DESCRIBED_ENUM(ColliderType, Circle = 0, Rect = 1, Sector = 2);

// A shape on the ground in its place in the world.
struct ColliderData {
  Common::ColliderType ColliderType = Common::ColliderType::Circle;
  C_Transform Transform;
  // A rectangle's width lies along its own x, its height along z.
  float WidthOrRadius = 0;
  float HeightOrAngle = 0;
};

}  // namespace Varnholt::Common
