#include <gmock/gmock.h>

#include "Configs/Deposits/ResourceDepositType.h"
#include "Tests/Common/Configs/ContentCheckTest.h"
#include "Vocabulary/HexGrid.h"

namespace Varnholt::Common {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

// On the first hex, beside the tree of SmallContent and more ore.
struct Road : SmallContent {
  Road() {
    Map.ResourceDeposits[1].Coords = {0, 0};
    Map.ResourceDeposits.push_back(Map.ResourceDeposits[1]);
    Map.ResourceDeposits[2].Id = 3;
    Map.ResourceDeposits[2].Offset = {-2.6f, 0, 0};
    SetGap(0.99f);
  }

  // Between the tree and the ore beside it.
  void SetGap(float width) { Map.ResourceDeposits[1].Offset = {1.5f - 0.65f - 0.95f - width, 0, 0}; }
  std::vector<std::string> Check() {
    Map.CompleteTags();
    return CheckContent(Config, Tiles);
  }
};

const std::string Finding =
    "maps/map: once hex 0_1 is open, nobody gets past deposit 1 and deposit 2: leave 1.2 units free";

TEST(RoadChecks, NameWhatStandsOneCentimetreTooClose) {
  Road road;
  EXPECT_THAT(road.Check(), ElementsAre(Finding));
  road.SetGap(1.2f);
  EXPECT_THAT(road.Check(), IsEmpty());
}

TEST(RoadChecks, KnowWhenLaterLandLeadsRoundIt) {
  Road road;
  road.Map.HexField.push_back(SmallContent::Hex({1, 0}));
  HexConfig way = ForSale(road);
  way.Coords = {1, 1};
  way.UnlockerPlatformParentHex = {1, 0};
  road.Map.HexField.push_back(way);
  EXPECT_THAT(road.Check(), ElementsAre(Finding));
  road.Map.HexField.back().UnlockPrice.clear();
  EXPECT_THAT(road.Check(), IsEmpty());
}

TEST(RoadChecks, LetWhatIsThereToBeOpenedCloseTheWay) {
  Road road;
  const glm::vec3 place = road.Map.ResourceDeposits[1].Offset;
  road.Map.ResourceDeposits.erase(road.Map.ResourceDeposits.begin() + 1);
  road.Map.StateableObstacles = {On<StateableObstacleConfig>({0, 0})};
  road.Map.StateableObstacles[0].Offset = place;
  StateableObstacleTypeConfig plant;
  plant.Colliders = {{.Radius = 0.95f}};
  plant.InteractionArea.DistanceFromObjectCenter = 1;
  plant.States = {{.HasCollider = true}, {.HasCollider = true}};
  road.Config.GameObjectConfigs.StateableObstacles = {plant};
  EXPECT_THAT(road.Check(), ElementsAre(HasSubstr("past deposit 1 and stateable obstacle 1:")));
  road.Config.GameObjectConfigs.StateableObstacles[0].States[1].HasCollider = false;
  EXPECT_THAT(road.Check(), IsEmpty());

  LockableObjectConfig& door = AddDoor(road, "7");
  LockableObjectTypeConfig& type = road.Config.GameObjectConfigs.LockableObjects[0];
  type.AdditionalLockedStateCollider = {{.Radius = 1.2f}};
  type.InteractionArea.DistanceFromObjectCenter = 1;
  door.Offset = {0, 0, HexGrid::InnerRadius};
  EXPECT_THAT(road.Check(), IsEmpty());
  door.Offset = place;
  EXPECT_THAT(road.Check(), ElementsAre(HasSubstr("past deposit 1 and lockable object 7:")));
}

}  // namespace
}  // namespace Varnholt::Common
