#include <gtest/gtest.h>

#include "App/Client/Hero/HeroColliders.h"
#include "App/Client/Hero/HeroSystems.h"
#include "App/Client/Input/InputManager.h"
#include "App/Common/Components/Colliders.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Components/Lockables.h"
#include "App/Common/Components/Map.h"
#include "App/Common/Components/Units.h"
#include "App/Common/Components/Values.h"
#include "App/Common/Services/PauseStatusManager.h"
#include "Configs/Bonuses/BonusType.h"
#include "Engine/Core/Clock.h"
#include "Engine/Input/Keys.h"
#include "Tests/Common/TestGame.h"
#include "Vocabulary/C_Transform.h"
#include "Vocabulary/HexCoords.h"
#include "Vocabulary/HexGrid.h"

namespace Varnholt::Client {

class S_HeroMove;

namespace {

using namespace Common;

// The hero of the client's world on the keyboard, on hex 0_0. Hex 0_1 above it is locked.
class HeroTest : public testing::Test {
 protected:
  HeroTest() : Game(Content) {
    Content.Map.ResourceDeposits.clear();
    ManagerFactory::Get<InputManager>().Init(nullptr, Keys);
    Game.Step();
    Hero = World.SingleEntity<C_HeroTag>();
    World.Add<C_PlayerMoveInput>(Hero);
    World.Add<C_IsMovingTag>(Hero);
    World.Enable<C_Respawn>(Hero, false);
    AddHeroMovement(World);
    AddHeroInteractions(World);
    World.At<C_MoveSpeed>(Hero).Value = 4;
    Place() = Center;
    UpdateHeroColliders(World, Hero);
  }
  ~HeroTest() override { ManagerFactory::Instance().Clear(); }

  glm::vec3& Place() { return World.At<C_Transform>(Hero).Position; }
  void Walk(const std::string& keys, double seconds) {
    for (const char key : keys) Keys.Press({key});
    for (double passed = 0; passed < seconds; passed += 0.02) Game.Step();
    Keys.ReleaseAll();
  }

  void AddObstacle(const glm::vec3& place, float radius) {
    const Engine::Entity obstacle = World.Create("Obstacle");
    World.Add<CS_Collider>(obstacle, {{{.Transform = {.Position = place}, .WidthOrRadius = radius}}});
    World.Add<CS_HexChildrenGO>(Game.Client.Find("Hex_0_0"))->push_back({obstacle});
  }

  const glm::vec3 Center = HexCoords(0, 0).ToFloat3();
  SmallContent Content;
  TestGame Game;
  Engine::World& World = Game.Client.World;
  Engine::Keys Keys;
  Engine::Entity Hero;
};

// Holds the hero's step back, as scenes do.
class S_Scenes final : public Engine::System {
 public:
  using Before = Engine::Systems<S_HeroMove>;

 private:
  void OnUpdate() override {}
};

TEST_F(HeroTest, IsStruckWhereHeIsSeen) {
  AddSystems<PreLogicGroup, S_Scenes>(World);
  Keys.Press("w");
  Game.Step(0.07);
  EXPECT_EQ(World.At<CS_Collider>(Hero).at(0).Collider.Transform.Position, Place());
}

TEST_F(HeroTest, StopsAtLockedLandAndSlidesAlongIt) {
  const float edge = Center.z + HexGrid::InnerRadius - 0.5f;
  Walk("w", 2);
  EXPECT_NEAR(Place().z, edge, 0.01f);
  EXPECT_NEAR(Place().x, Center.x, 0.01f);
  Walk("wd", 0.3);
  EXPECT_NEAR(Place().z, edge, 0.01f);
  EXPECT_GT(Place().x, Center.x + 0.5f);
}

TEST_F(HeroTest, SlidesAroundWhatIsRound) {
  AddObstacle(Center, 0.45f);
  for (const float aside : {-0.6f, -0.4f, -0.2f, 0.1f, 0.3f, 0.5f}) {
    Place() = Center + glm::vec3(aside, 0, -1.5f);
    Walk("w", 1.5);
    EXPECT_GT(Place().z, Center.z + 1) << aside;
  }
}

TEST_F(HeroTest, NoSlowPictureLeadsHimThroughAnObstacle) {
  AddObstacle(Center, 0.1f);
  Place() = Center - glm::vec3(0, 0, 0.6f);
  Keys.Press("w");
  Game.Step(Engine::Clock::LongestFrame);
  EXPECT_LT(Place().z, Center.z);
}

// The first one stands exactly on him, and the second one beside it leaves no room between.
TEST_F(HeroTest, IsPutBesideWhatStepsOntoHim) {
  const glm::vec3 top = Center + glm::vec3(0, 0, HexGrid::InnerRadius - 0.5f);
  std::vector<glm::vec3> obstacles;
  for (const glm::vec3& place : {Center, top, top - glm::vec3(0, 0, 1.7f)}) {
    obstacles.push_back(place);
    AddObstacle(place, 0.8f);
    Place() = place;
    Game.Step();
    for (const glm::vec3& other : obstacles) EXPECT_GT(glm::distance(Place(), other), 1.2f);
    EXPECT_EQ(HexCoords::FromPoint(Place()), HexCoords(0, 0));
    EXPECT_LT(glm::distance(Place(), place), 3);
  }
}

TEST_F(HeroTest, IsPutWhereHeCanWalkAway) {
  struct Case {
    const char* Nearest;
    std::vector<glm::vec3> Obstacles;
    glm::vec3 Hero;
  };
  for (const Case& c : std::vector<Case>{
           {"a gap in which he just does not fit", {{0, 0, 0}, {2.53f, 0, 0}}, {0, 0, 0}},
           {"a corner of the land with no way out", {{1.7f, 0, 1.2f}, {1.7f, 0, -1.2f}}, {1.7f, 0, 0}},
       }) {
    std::vector<CS_HexChildrenGO>& things = World.At<CS_HexChildrenGO>(Game.Client.Find("Hex_0_0"));
    const std::vector<CS_HexChildrenGO> before = things;
    for (const glm::vec3& obstacle : c.Obstacles) AddObstacle(Center + obstacle, 0.78f);
    Place() = Center + c.Hero;
    Game.Step();
    const glm::vec3 beside = Place();
    Walk("a", 0.5);
    Walk("w", 0.5);
    EXPECT_GT(glm::distance(Place(), beside), 1) << c.Nearest;
    things = before;
  }
}

TEST_F(HeroTest, EntersAndLeavesAnAreaStepByStep) {
  const Engine::Entity thing = World.Create("Thing");
  World.Add<C_Interaction>(thing);
  World.Enable<C_Interaction>(thing, false);
  World.Add<CS_InteractableColliders>(thing, {{{.Transform = {.Position = Center}, .WidthOrRadius = 1}}});
  World.Add<CS_HexChildrenGO>(Game.Client.Find("Hex_0_0"))->push_back({thing});
  const auto state = [&]() -> std::optional<ProcessState> {
    if (!World.IsEnabled<C_Interaction>(thing)) return std::nullopt;
    return World.At<C_Interaction>(thing).State;
  };

  Game.Step();
  EXPECT_EQ(state(), ProcessState::JustStarted);
  Game.Step();
  EXPECT_EQ(state(), ProcessState::InProcess);
  Place().x -= 2;
  UpdateHeroColliders(World, Hero);
  Game.Step();
  EXPECT_EQ(state(), ProcessState::JustFinished);
  Game.Step();
  EXPECT_EQ(state(), std::nullopt);
}

// A monster beside the hero that is after him, unless `state` says otherwise.
struct HeroInFight : HeroTest {
  HeroInFight() {
    Game.Client.Services.Add(Pause);
    AddHeroFieldOfView(World);
  }

  Engine::Entity AddMonster(const glm::vec3& place, UnitState state = UnitState::Attack) {
    const Engine::Entity monster = World.Create("Monster");
    World.Add<C_MonsterTag>(monster);
    World.Add<C_IsAlive>(monster);
    World.Add<C_LockableShowState_Shown>(monster);
    World.Add<C_UnitState>(monster, {.State = state});
    World.Add<C_Transform>(monster, {.Position = place});
    World.Add<CS_Collider>(monster, {{{.Transform = {.Position = place}, .WidthOrRadius = 0.5f}}});
    return monster;
  }
  glm::vec3 Look() { return World.At<C_Transform>(Hero).Rotation * glm::vec3(0, 0, 1); }

  PauseStatusManager Pause;
};

TEST_F(HeroInFight, TurnsToWhoStrikesHimFromBehindOnceTheStickRests) {
  const glm::vec3 behind = Center + glm::vec3(0, 0, -1.2f);
  const Engine::Entity sleeping = AddMonster(behind, UnitState::Idle);
  Game.Step();
  EXPECT_GT(Look().z, 0.9f);
  World.At<C_UnitState>(sleeping).State = UnitState::Attack;
  Walk("w", 0.04);
  EXPECT_GT(Look().z, 0.9f);
  Game.Step();
  EXPECT_LT(Look().z, -0.9f);
  Game.Step();
  EXPECT_EQ(World.At<CS_HeroAttackableEntities>(Hero).size(), 1u);
}

TEST_F(HeroInFight, KeepsHisEyesOnTheMonsterBeforeHim) {
  AddMonster(Center + glm::vec3(0, 0, -1));
  AddMonster(Center + glm::vec3(0, 0, 1.3f));
  Game.Step();
  Game.Step();
  EXPECT_GT(Look().z, 0.9f);
}

TEST_F(HeroInFight, LeavesMonstersAloneWhileTheyLeaveHimAlone) {
  AddMonster(Center + glm::vec3(0, 0, 1));
  const auto strikes = [&] {
    Game.Step();
    return !World.At<CS_HeroAttackableEntities>(Hero).empty();
  };
  EXPECT_TRUE(strikes());
  World.Enable<C_IsBusy>(Hero);
  EXPECT_FALSE(strikes());
  // After a revival he may, and it ends his peace.
  Game.Client.BonusManager.AddBonusToEntity(
      Hero, {.BonusType = BonusType::BusyTime, .BonusFeatureType = BonusFeatureType::Respawn});
  EXPECT_TRUE(strikes());
}

}  // namespace
}  // namespace Varnholt::Client
