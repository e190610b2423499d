#include "Engine/Ecs/Entity.h"

#include "Engine/Records/Record.h"

namespace Engine {

DESCRIBE(Entity, Index);

}  // namespace Engine
