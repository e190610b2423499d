#include "App/Common/Hexes/LeaveHex.h"

#include "App/Common/Components/Lockables.h"
#include "App/Common/Components/Map.h"
#include "Engine/Ecs/World.h"

namespace Varnholt::Common {

void LeaveHex(Engine::World& world, Engine::Entity object) {
  std::erase_if(world.At<CS_HexChildrenGO>(world.At<C_ParentHex>(object).Entity),
                [&](const CS_HexChildrenGO& child) { return child.GOEntity == object; });
}

Engine::Entity DetachUnlocker(Engine::World& world, Engine::Entity lockable) {
  const C_UnlockerLink* const link = world.Get<C_UnlockerLink>(lockable);
  if (!link) return {};
  const Engine::Entity platform = link->UnlockerEntity;
  LeaveHex(world, platform);
  world.Remove<C_UnlockerLink>(lockable);
  return platform;
}

}  // namespace Varnholt::Common
