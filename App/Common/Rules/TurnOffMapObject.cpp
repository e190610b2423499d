/*
 * Takes map objects out of play. TurnOffMapObject finds the object by its tag and hands it to the
 * rule for its type, while CloseLockableObject does the work for lockable objects that such a rule
 * can share.
 */
#include "App/Common/Rules/TurnOffMapObject.h"

#include "App/Common/Components/Colliders.h"
#include "App/Common/Components/MapObjects.h"
#include "App/Common/Entities/FindEntity.h"
#include "App/Common/Hexes/LeaveHex.h"

namespace Varnholt::Common {

Engine::Entity CloseLockableObject(Engine::World& world, Engine::Entity object) {
  world.At<C_LockableObjectData>(object).IsTurnedOn = false;
  if (auto* const body = world.Get<CS_Collider>(object)) body->clear();
  // The barrier is an entity of its own. It leaves its hex before it is destroyed, and the link
  // goes last, so that the object doesn't keep pointing to an entity that is gone.
  if (const auto* const barrier = world.Get<C_LockableObjectLockedCollidersLink>(object)) {
    LeaveHex(world, barrier->Entity);
    world.Destroy(barrier->Entity);
    world.Remove<C_LockableObjectLockedCollidersLink>(object);
  }
  world.Enable<C_InteractiveAreaShown>(object, false);
  world.Enable<CS_InteractableColliders>(object, false);
  return DetachUnlocker(world, object);
}

void TurnOffMapObject(Engine::World& world, const FullIdTag& fullIdTag, const TurnOffRules& rules) {
  const Engine::Entity object = FindObjectByFullIdTag(world, fullIdTag);
  // The rule is chosen by the type in the tag, not by the components of the object. When both
  // object and rule are missing, just the object is reported.
  const auto rule = rules.find(fullIdTag.ObjectType);
  if (!object) {
    EngineLoggerUtils::Error("TurnOffMapObject", "Can not find entity for turn off with full id {}",
                             fullIdTag.ToString());
  } else if (rule == rules.end()) {
    EngineLoggerUtils::Error("TurnOffMapObject", "Can not find processor for object type {}",
                             Engine::EnumName(fullIdTag.ObjectType));
  } else {
    rule->second(world, object);
  }
}

}  // namespace Varnholt::Common
