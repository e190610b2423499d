#pragma once

#include "Engine/Ecs/ComponentKind.h"
#include "Vocabulary/ColliderData.h"

namespace Varnholt::Common {

// The body of an object. Switched off, it blocks nothing.
struct CS_Collider {
  static constexpr auto Kind = Engine::Buffer | Engine::Enableable;
  ColliderData Collider;
};

// The areas from which the hero uses the object.
struct CS_InteractableColliders {
  static constexpr auto Kind = Engine::Buffer | Engine::Enableable;
  ColliderData Collider;
};

}  // namespace Varnholt::Common
