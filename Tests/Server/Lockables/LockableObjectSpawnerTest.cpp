#include "App/Server/Lockables/LockableObjectSpawner.h"

#include <gtest/gtest.h>

#include "App/Common/Components/Lockables.h"
#include "App/Common/Components/MapObjects.h"
#include "App/Common/Components/Units.h"
#include "App/Common/Messages/LockableMessages.h"
#include "Tests/Common/FullMap.h"
#include "Tests/Common/TestGame.h"

namespace Varnholt::Server {
namespace {

using namespace Common;

TEST(LockableObjectSpawner, WakesTheGuardOfWhatIsSeenAndStillLocked) {
  FullMap content;
  content.Map.LockableObjects[0].MonsterSpawner = {.MonsterConfig = On<MonsterConfig>(FullMap::Open),
                                                   .MaxMonsterHP = 7};
  TestGame game(content);
  Engine::World& world = game.Server.World;
  std::vector<ChangeLockableObjectSpawnerStateNetworkMessage> told;
  const Engine::Subscription listening =
      game.Network.ClientDispatcher().Subscribe<ChangeLockableObjectSpawnerStateNetworkMessage>(
          [&](const auto& message) { told.push_back(*message); });
  game.Step();
  const Engine::Entity cage = world.SingleEntity<C_LockableObjectSpawnerTag>();
  const Engine::Entity guard = world.At<C_MonsterEntity>(cage).Entity;
  AddLockableObjectSpawner(world);
  game.Step();
  EXPECT_FALSE(world.IsEnabled<C_CanRespawn>(guard));

  world.Add<C_LockableShowState_Shown>(cage);
  game.Step();
  EXPECT_TRUE(world.IsEnabled<C_CanRespawn>(guard));
  const double getsUpIn = (world.At<C_IsAlive>(guard).LastDeathTime - game.Clock.UtcNow()).Seconds();
  EXPECT_TRUE(0 < getsUpIn && getsUpIn < 60) << getsUpIn;
  EXPECT_TRUE(world.Has<C_LockableObjectSpawnerState_Active>(cage));

  world.Remove<C_LockableLockState_Locked>(cage);
  world.Add<C_LockableLockState_Unlocked>(cage);
  game.Step();
  game.Step();
  EXPECT_TRUE(world.Has<C_RemoveMonsterAfterDeath>(guard));
  ASSERT_EQ(told.size(), 2u);
  EXPECT_EQ(told[0].MonsterEntityId, world.At<C_EntityId>(guard).EntityId);
  EXPECT_EQ(told[1].State, LockableObjectSpawnerState::Deactivated);
}

}  // namespace
}  // namespace Varnholt::Server
