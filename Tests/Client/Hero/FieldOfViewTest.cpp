#include "App/Client/Hero/FieldOfView.h"

#include <gtest/gtest.h>

#include "App/Common/Components/Colliders.h"
#include "Engine/Core/Clock.h"
#include "Engine/Ecs/World.h"

namespace Varnholt::Client {
namespace {

using namespace Common;

const C_Transform FacingForward{.Position = {10, 0, 10}};

TEST(FieldOfView, SeesWhatReachesIntoTheSector) {
  const auto at = [](float degrees, float distance) {
    return FacingForward.Position + RotationY(degrees) * glm::vec3(0, 0, distance);
  };
  const auto isSeen = [&](float degrees, float distance, float radius) {
    return DoesCircleOverlapSector(at(degrees, distance), radius, FacingForward, 90, 5);
  };
  EXPECT_TRUE(isSeen(30, 4, 0.1f));
  EXPECT_TRUE(isSeen(-30, 4, 0.1f));
  EXPECT_FALSE(isSeen(60, 4, 0.1f));
  EXPECT_TRUE(isSeen(60, 4, 1.1f));
  EXPECT_FALSE(isSeen(0, 6, 0.5f));
  EXPECT_TRUE(DoesCircleOverlapSector({10, 0, 11}, 0.1f, FacingForward, 90, 5));
  EXPECT_FALSE(DoesCircleOverlapSector({10, 0, 9}, 0.1f, FacingForward, 90, 5));
}

TEST(FieldOfView, FindsTheNearestThatCanBeHit) {
  Engine::Clock time;
  Engine::World world("Test", time);
  std::vector<Engine::Entity> entities;
  for (const float x : {3.0f, 1.0f, 2.0f, -2.0f}) {
    const Engine::Entity entity = entities.emplace_back(world.Create("Monster"));
    world.Add<C_Transform>(entity, {{x, 0, 0}});
    world.Add<CS_Collider>(entity);
  }
  world.Enable<CS_Collider>(entities[1], false);
  EXPECT_EQ(GetNearestActiveEntity(world, {}, entities), entities[2]);
  EXPECT_FALSE(GetNearestActiveEntity(world, {}, {entities[1]}));
}

}  // namespace
}  // namespace Varnholt::Client
