/*
 * Moves land about and checks after each change that a map updated step by step equals one drawn
 * from nothing. The long-lived map sees the whole sequence, while the other is made anew for each
 * comparison.
 */
#include "Engine/Render/World/ShoreMap.h"

#include "Engine/App/Application.h"
#include "Engine/Scene/SceneObject.h"
#include "Tests/Engine/Render/GraphicsTest.h"

namespace Engine {
namespace {

class ShoreMapTest : public GraphicsTest {
 protected:
  SceneObject& AddLand(const glm::vec3& place) {
    SceneObject& land = _application.GetScene().Root().AddChild("Land");
    land.GetTransform().SetPosition(place);
    land.Add<Shore>();
    return land;
  }

  // Only the part around changed land is drawn anew, which must not be told from the whole.
  void ExpectUpToDate() {
    _map.Update({0, 0});
    ShoreMap whole;
    whole.Update({0, 0});
    for (float x = -31.9f; x < 32; x += 0.5f) {
      for (float y = -31.9f; y < 32; y += 0.5f) {
        // Compared exactly: a tolerance would hide a seam along the border of the redrawn part.
        ASSERT_EQ(_map.DistanceAt({x, y}), whole.DistanceAt({x, y})) << "at " << x << ", " << y;
      }
    }
  }

  Application _application;
  ShoreMap _map;
};

TEST_F(ShoreMapTest, FollowsLandThatRisesMovesAndSinks) {
  AddLand({0, 0, 0});
  // Distances are positive over water and negative over land. Four units down this land does not
  // count yet; at a height of -1 it does.
  SceneObject& rising = AddLand({5, -4, 3});
  SceneObject& atTheEdge = AddLand({-30, 0, 12});
  // Far outside the compared square of 64 units.
  AddLand({60, 0, 60});
  ExpectUpToDate();
  EXPECT_GT(_map.DistanceAt({5, 3}), 0);
  rising.GetTransform().SetPosition({5, -1, 3});
  ExpectUpToDate();
  EXPECT_LT(_map.DistanceAt({5, 3}), 0);
  atTheEdge.GetTransform().SetPosition({-20, 0, -20});
  ExpectUpToDate();
  rising.SetActive(false);
  ExpectUpToDate();
}

}  // namespace
}  // namespace Engine
