/*
 * Checks the lookup of a single entity, either by its full id tag, optionally narrowed to entities
 * with a given component, or by a predicate over one component. A search without a match gives an
 * entity that tests as false.
 */
#include "App/Common/Entities/FindEntity.h"

#include <gtest/gtest.h>

#include "App/Common/Components/MapObjects.h"
#include "Engine/Core/Clock.h"

namespace Varnholt::Common {
namespace {

TEST(FindEntity, ByNameAndKindOrByWhatItHas) {
  Engine::Clock clock;
  Engine::World world("World", clock);
  const FullIdTag name{"map", ObjectType::Obstacle, "door"};
  const Engine::Entity door = world.Create("Door");
  world.Add<C_FullIdTag>(door, {name});
  EXPECT_EQ(FindObjectByFullIdTag(world, name), door);
  // The name matches, but the door has no C_ObstacleTag yet, so the narrowed search must miss it.
  EXPECT_FALSE(FindObjectByFullIdTag<C_ObstacleTag>(world, name));
  world.Add<C_ObstacleTag>(door);
  EXPECT_EQ(FindObjectByFullIdTag<C_ObstacleTag>(world, name), door);

  const auto isDoor = [](const C_FullIdTag& tag) { return tag.FullIdTag.Id == "door"; };
  EXPECT_EQ(GetPredicateEntity<C_FullIdTag>(world, isDoor), door);
  EXPECT_FALSE(GetPredicateEntity<C_FullIdTag>(world, [](const C_FullIdTag&) { return false; }));
}

}  // namespace
}  // namespace Varnholt::Common
