#include <gmock/gmock.h>

#include "App/Common/Components/Colliders.h"
#include "App/Common/Components/Lockables.h"
#include "App/Common/Components/Map.h"
#include "Tests/Common/TestGame.h"

namespace Varnholt::Common {
namespace {

TEST(HexComposition, APlatformStandsWhereTheHeroPays) {
  SmallContent content;
  TestGame game(content);
  game.Step();
  Engine::World& world = game.Server.World;
  const Engine::Entity unlocker = game.Server.Find("UnlockerForHex_0_1");
  const ColliderData& area = game.Server.At<CS_InteractableColliders>("UnlockerForHex_0_1").front().Collider;
  // The hex from which the hero pays lies below.
  const glm::vec3 middle = HexCoords(0, 1).ToFloat3();
  EXPECT_NEAR(area.Transform.Position.x, middle.x, 1e-4);
  EXPECT_NEAR(area.Transform.Position.z, middle.z - 3.75f, 1e-4);
  EXPECT_TRUE(world.Has<C_LockableShowState_Shown>(unlocker));
  EXPECT_TRUE(world.Has<C_UnlockTrackTag>(game.Server.Find("Hex_0_1")));
}

}  // namespace
}  // namespace Varnholt::Common
