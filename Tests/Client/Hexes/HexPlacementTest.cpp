#include "App/Client/Hexes/HexPlacement.h"

#include <gmock/gmock.h>

#include "App/Common/Components/Colliders.h"
#include "App/Common/Components/Lockables.h"
#include "App/Common/Components/Map.h"
#include "Configs/Hexes/TileRegistry.h"
#include "Engine/Core/Clock.h"
#include "Engine/Ecs/World.h"
#include "Vocabulary/HexCoords.h"
#include "Vocabulary/HexGrid.h"

namespace Varnholt::Client {
namespace {

using namespace Common;

using Engine::Entity;

// The hex 1_0, whose middle is at (4.9725, 0), with its neighbours above and below.
struct Placement : testing::Test {
  Engine::Clock Time;
  Engine::World World{"Test", Time};
  C_HexesCache Hexes;
  std::vector<Entity> Units;
  std::array<bool, 6> Walkable{};
  const glm::vec3 Middle = HexCoords(1, 0).ToFloat3();
  const TileConfig Grass{.IsWalkable = true};
  const TileConfig Cliff{};
  const Entity Below = AddHex({1, -1}, Grass);
  const Entity Above = AddHex({1, 1}, Grass);
  const Entity Hex = AddHex({1, 0}, Grass);

  Entity AddHex(HexCoords coords, const TileConfig& tile) {
    const Entity hex = World.Create("Hex_" + coords.ToText());
    Hexes.Hexes[coords.ToId()] = hex;
    World.Add<C_HexConfig>(hex, {nullptr, &tile});
    World.Add<CS_HexChildrenGO>(hex);
    for (int i = 0; i < 6; ++i) {
      World.Add<CS_HexNeighbors>(hex)->push_back({i, Hexes.Find(coords.GetNeighbor(i).ToId())});
    }
    return hex;
  }

  Entity AddRock(Entity hex, glm::vec3 place, float radius) {
    const Entity rock = World.Create("Rock");
    World.Add<CS_Collider>(rock, {{{ColliderType::Circle, {place}, radius}}});
    World.Add<CS_HexChildrenGO>(hex)->push_back({rock});
    return rock;
  }

  // Where a unit from the middle of the hex ends up. Both points are relative to that middle.
  glm::vec3 Go(glm::vec3 to) {
    const MovingUnit unit{.Self = Units.empty() ? Entity{} : Units.front(),
                          .Radius = 0.5f,
                          .WalkableNeighbors = Walkable,
                          .MovableObstacles = Units};
    return CalculateCirclePositionRelativeToLockedNeighborsOrObstacles(World, Hexes, unit, Middle,
                                                                       Middle + to) -
           Middle;
  }
};

MATCHER_P3(IsAt, x, y, z, "") {
  return glm::distance(arg, glm::vec3(x, y, z)) < 1e-3f;
}

TEST_F(Placement, GoesWhereNothingIs) {
  EXPECT_THAT(Go({1, 0, 1}), IsAt(1, 0, 1));
  Walkable[1] = true;
  EXPECT_THAT(Go({0, 0, 2.8f}), IsAt(0, 0, 2.8f));
}

TEST_F(Placement, StaysInsideClosedSides) {
  const float limit = HexGrid::InnerRadius - 0.501f;
  EXPECT_THAT(Go({0.2f, 0, 2.7f}), IsAt(0.2f, 0, limit));
  EXPECT_THAT(Go({-0.2f, 0, -2.7f}), IsAt(-0.2f, 0, -limit));
  const glm::vec3 upperRight = RotationY(60) * glm::vec3(0, 0, 1);
  EXPECT_THAT(Go(upperRight * 2.7f), IsAt(upperRight.x * limit, 0, upperRight.z * limit));
}

TEST_F(Placement, IsPushedOutOfBodies) {
  const Entity rock = AddRock(Hex, Middle + glm::vec3(0, 0, -1), 1);
  EXPECT_THAT(Go({0, 0, 0.2f}), IsAt(0, 0, 0.5f));
  World.Enable<CS_Collider>(rock, false);
  EXPECT_THAT(Go({0, 0, 0.2f}), IsAt(0, 0, 0.2f));
}

TEST_F(Placement, HeedsBodiesBehindOpenSidesOnly) {
  AddRock(Above, Middle + glm::vec3(0, 0, 3.2f), 1);
  EXPECT_THAT(Go({0, 0, 2}), IsAt(0, 0, 2));
  Walkable[1] = true;
  EXPECT_THAT(Go({0, 0, 2}), IsAt(0, 0, 1.7f));
}

TEST_F(Placement, AvoidsOtherUnitsButNotItself) {
  Units = {AddRock(Below, Middle, 0.5f), AddRock(Below, Middle + glm::vec3(1, 0, 0), 0.5f)};
  EXPECT_THAT(Go({0.3f, 0, 0}), IsAt(0, 0, 0));
}

TEST_F(Placement, StaysWhereItWasWhenThereIsNoWayOut) {
  AddRock(Hex, Middle + glm::vec3(-0.6f, 0, 1), 0.7f);
  AddRock(Hex, Middle + glm::vec3(0.6f, 0, 1), 0.7f);
  EXPECT_THAT(Go({0.1f, 0, 1}), IsAt(0, 0, 0));
}

TEST_F(Placement, SeesOpenHexesWithinReach) {
  const auto seen = [&] { return GetHexesForCurrentHeroPositionForFOV(World, Hexes, {Middle}); };
  EXPECT_THAT(seen(), testing::ElementsAre(Hex));
  for (const Entity hex : {Below, Above}) {
    World.Add<C_LockableShowState_Shown>(hex);
    World.Add<C_LockableLockState_Unlocked>(hex);
  }
  World.At<C_HexConfig>(Below).TileConfig = &Cliff;
  EXPECT_THAT(seen(), testing::ElementsAre(Hex, Above));
  EXPECT_THAT(GetHexesForCurrentHeroPositionForFOV(World, Hexes, {}), testing::IsEmpty());
}

}  // namespace
}  // namespace Varnholt::Client
