#pragma once

#include "App/Common/Components/Identity.h"
#include "Engine/Ecs/World.h"
#include "Vocabulary/EngineLoggerUtils.h"

// Entities that are known by what they are, not by their number.
namespace Varnholt::Common {

// The object of the design data, or null. It must have the tags, if any are named:
// FindObjectByFullIdTag<C_ObstacleTag>(world, door).
template <class... Tags>
Engine::Entity FindObjectByFullIdTag(Engine::World& world, const FullIdTag& fullIdTag) {
  for (auto [entity, tag] : world.Query<const C_FullIdTag>()) {
    if (tag.FullIdTag == fullIdTag && (world.Has<Tags>(entity) && ...)) return entity;
  }
  return {};
}

// The first entity whose component fits. There should be one: null is worth a warning.
template <class Component, class Predicate>
Engine::Entity GetPredicateEntity(Engine::World& world, Predicate fits) {
  for (auto [entity, component] : world.Query<const Component>()) {
    if (fits(component)) return entity;
  }
  EngineLoggerUtils::Warning("EntityUtils", "GetPredicateEntity returns null entity");
  return {};
}

}  // namespace Varnholt::Common
