#include "App/Client/Hexes/Walking.h"

#include <gtest/gtest.h>

#include <glm/geometric.hpp>

#include "App/Common/Components/Colliders.h"
#include "App/Common/Components/Lockables.h"
#include "App/Common/Components/Map.h"
#include "App/Common/Components/Units.h"
#include "App/Common/Components/Values.h"
#include "Tests/Common/TestGame.h"
#include "Tests/ProjectFile.h"

namespace Varnholt::Client {
namespace {

using namespace Common;

// All land is open, and all has grown back.
void RaiseAll(Engine::World& world) {
  for (auto [hex] : world.Query<>().With<C_HexTag>()) {
    world.Add<C_LockableShowState_Shown>(hex);
    world.Add<C_LockableLockState_Unlocked>(hex);
  }
  for (auto [object] : world.Query<>().Present<CS_Collider>().None<C_MonsterTag>())
    world.Enable<CS_Collider>(object);
}

// How many seconds a thumb needs that pushes straight at the goal, and corrects its course twice a second.
float Push(Engine::World& world, glm::vec3 place, const glm::vec3& goal) {
  constexpr float Picture = 1 / 30.0f, Correction = 0.5f, Patience = 20, NearEnough = 1;
  const Engine::Entity hero = world.SingleEntity<C_HeroTag>();
  const float step = world.At<C_MoveSpeed>(hero).Value * Picture;
  float time = 0;
  while (time < Patience) {
    const glm::vec3 way = step * glm::normalize(goal - place);
    for (float end = time + Correction; time < end; time += Picture) {
      if (glm::distance(place, goal) < NearEnough) return time;
      place = TakeStep(world, hero, place, place + way).value_or(place);
    }
  }
  return time;
}

struct Road {
  std::string Map;
  HexCoords Start, Goal;
};

TEST(Walking, LeadsWhoPushesStraightAlongTheRoads) {
  constexpr float LongestDelay = 3;
  for (const Road& road : {Road{"planet02", {0, 4}, {0, 2}}, Road{"planet03", {-1, 0}, {0, 3}}}) {
    TestGame game(ProjectFile("Content"));
    game.Save.GameWorld.Map.MapName = road.Map;
    game.Save.GameWorld.HeroSpawnPointOnStart = game.Config->GetMapConfig(road.Map).MapProperties.SpawnPoint;
    game.Step();
    Engine::World& world = game.Client.World;
    RaiseAll(world);
    const float speed = world.At<C_MoveSpeed>(world.SingleEntity<C_HeroTag>()).Value;
    const glm::vec3 goal = road.Goal.ToFloat3();
    for (float x = -1.5f; x <= 1.5f; x += 0.25f) {
      const glm::vec3 start = road.Start.ToFloat3() + glm::vec3(x, 0, 0);
      EXPECT_LT(Push(world, start, goal), glm::distance(start, goal) / speed + LongestDelay)
          << road.Map << " " << x;
    }
  }
}

}  // namespace
}  // namespace Varnholt::Client
