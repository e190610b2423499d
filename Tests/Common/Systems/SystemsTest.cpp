#include <gtest/gtest.h>

#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Components/Units.h"
#include "App/Common/Entities/EntityRegistry.h"
#include "App/Common/Services/DiContext.h"
#include "App/Common/Systems/S_CleanUp.h"
#include "App/Common/Systems/S_Cooldowns.h"
#include "App/Common/Systems/SystemGroups.h"
#include "Engine/Core/Clock.h"
#include "Engine/Ecs/World.h"

namespace Varnholt::Common {
namespace {

struct SharedSystems : testing::Test {
  Engine::Clock Clock;
  Engine::World World{"World", Clock};
  ChangesManager Changes;
  ServerEntityRegistry Registry;

  SharedSystems() {
    ServicesOf(World).Add(Changes);
    ServicesOf(World).Add(Registry);
  }
};

TEST_F(SharedSystems, CooldownsShowEachOfTheirStates) {
  World.Root().Create<S_CooldownUpdate, S_RemoveAfterCooldown>();
  const Engine::Entity timer = World.Create("Timer");
  World.Add<C_RemoveAfterCooldown>(timer);
  C_Cooldown& cooldown = *World.Add<C_Cooldown>(timer, {Clock.UtcNow(), 5});
  int told = 0;
  const Engine::Subscription listener = Changes.SubscribeWithoutInvoke<C_Cooldown>(timer, [&] { ++told; });

  World.Update();
  EXPECT_EQ(cooldown.State, ProcessState::InProcess);
  EXPECT_FLOAT_EQ(cooldown.TimeLeftInSeconds, 5);
  Clock.BeginFrame(5);
  World.Update();
  EXPECT_EQ(cooldown.State, ProcessState::JustFinished);
  EXPECT_TRUE(World.IsAlive(timer));
  Changes.FireAppended();
  EXPECT_EQ(told, 1);
  World.Update();
  EXPECT_FALSE(World.IsAlive(timer));
}

TEST_F(SharedSystems, DestroyedEntitiesGiveBackTheirNumbers) {
  World.Root().Create<S_UnregisterEntity, S_RemoveUnits>();
  const Engine::Entity monster = World.Create("Monster");
  Registry.RegisterEntity(World, monster, 5);
  World.Add<C_RemoveMonsterAfterDeath>(monster);
  World.Add<C_IsAlive>(monster);
  World.Add<C_CanRespawn>(monster);
  World.Update();
  EXPECT_EQ(Registry.GetEntity(5), monster);
  World.Enable<C_IsAlive>(monster, false);
  World.Update();
  EXPECT_EQ(Registry.GetEntity(5), Engine::Entity{});
  EXPECT_FALSE(World.Exists(monster));
}

template <int Number>
struct S_Mark final : Engine::System {
  static inline std::vector<int> Order;
  void OnUpdate() override { S_Mark<0>::Order.push_back(Number); }
};

TEST_F(SharedSystems, GroupsKeepTheirOrderWhateverIsMissing) {
  World.Root().Create<CleanupGroup, CoreLogicGroup, PreLogicGroup, InitialGroup>();
  World.FindSystem<CleanupGroup>()->Create<S_Mark<4>>();
  World.FindSystem<CoreLogicGroup>()->Create<S_Mark<3>>();
  World.FindSystem<PreLogicGroup>()->Create<S_Mark<2>>();
  World.FindSystem<InitialGroup>()->Create<S_Mark<1>>();
  World.Update();
  EXPECT_EQ(S_Mark<0>::Order, (std::vector<int>{1, 2, 3, 4}));
}

}  // namespace
}  // namespace Varnholt::Common
