#pragma once

#include "Engine/Ecs/ComponentKind.h"

namespace Varnholt::Common {

// The number in the registry. An entity that has it without the tag was destroyed, and gives the number back.
struct C_EntityId {
  static constexpr auto Kind = Engine::Cleanup;
  int EntityId = 0;
};
struct C_EntityIdCleanupTag {};

}  // namespace Varnholt::Common
