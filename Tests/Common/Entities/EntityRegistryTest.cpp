/*
 * Checks how entities get their numbers and how texts are turned into numbers. The registry
 * assertions build on each other: each registration moves the counter or the owner of a number
 * that later lines read.
 */
#include "App/Common/Entities/EntityRegistry.h"

#include <gtest/gtest.h>

#include "App/Common/Components/Identity.h"
#include "App/Common/Entities/TokenRegistry.h"
#include "Engine/Core/Clock.h"
#include "Engine/Ecs/CommandBuffer.h"

namespace Varnholt::Common {
namespace {

// The counter starts at 10. The saved number 12 is kept and lifts the counter, so the next entity
// gets 13 and not 11. The spark takes its number from a separate range, which is why the one after
// it is 14.
TEST(EntityNumbers, ComeFromTheSaveOrTheCounter) {
  Engine::Clock clock;
  Engine::World world("World", clock);
  ServerEntityRegistry registry;
  registry.SetLastAvailableEntityId(10);
  const Engine::Entity saved = world.Create("Saved");
  const Engine::Entity fresh = world.Create("Fresh");
  const Engine::Entity later = world.Create("Later");
  EXPECT_EQ(registry.RegisterEntity(world, saved, 12), 12);
  EXPECT_EQ(registry.RegisterEntity(world, fresh, EntityRegistry::NoEntityId), 13);
  EXPECT_EQ(registry.RegisterOwnEntity(world, world.Create("Spark")), EntityRegistry::FirstOwnEntityId);
  Engine::CommandBuffer commands(world);
  EXPECT_EQ(registry.RegisterEntity(world, commands, later, EntityRegistry::DefaultEntityId), 14);
  // The number is given out at once, but the component is only recorded in the buffer and appears
  // on the entity when the buffer is played.
  EXPECT_FALSE(world.Has<C_EntityId>(later));
  commands.Play();
  EXPECT_EQ(world.At<C_EntityId>(later).EntityId, 14);
  EXPECT_EQ(registry.GetEntity(13), fresh);

  // A newcomer takes over a number that is already taken; the old one leaving later changes nothing.
  registry.RegisterEntity(world, later, 13);
  registry.UnregisterEntity(13, fresh);
  EXPECT_EQ(registry.GetEntity(13), later);
}

// The expected numbers are literals, so a changed way of computing them fails here instead of
// agreeing with itself. A number without a known text gives "Undefined" and no error.
TEST(Tokens, KeepTheNumbersThatSavesHold) {
  EXPECT_EQ(TokenRegistry::GetIntToken(""), 371857150);
  EXPECT_EQ(TokenRegistry::GetIntToken("abc"), 1099313834);
  EXPECT_EQ(TokenRegistry::GetStringToken(1099313834), "abc");
  EXPECT_EQ(TokenRegistry::GetStringToken(5), "Undefined");
}

}  // namespace
}  // namespace Varnholt::Common
