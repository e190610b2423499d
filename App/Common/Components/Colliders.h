#pragma once

#include "App/Common/Colliders/ColliderData.h"
#include "Engine/Ecs/ComponentKind.h"

namespace Varnholt::Common {

// The body of an object. Switched off, it blocks nothing.
struct CS_Collider {
  static constexpr auto Kind = Engine::Buffer | Engine::Enableable;
  ColliderData Collider;
};

// Where the hero uses it.
struct CS_InteractableColliders {
  static constexpr auto Kind = Engine::Buffer | Engine::Enableable;
  ColliderData Collider;
};

}  // namespace Varnholt::Common
