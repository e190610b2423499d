#include "App/Common/Rules/TurnOffMapObject.h"

#include "App/Common/Entities/FindEntity.h"

namespace Varnholt::Common {

void TurnOffMapObject(Engine::World& world, const FullIdTag& fullIdTag, const TurnOffRules& rules) {
  const Engine::Entity object = FindObjectByFullIdTag(world, fullIdTag);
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
