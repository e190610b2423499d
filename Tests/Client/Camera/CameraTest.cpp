#include "App/Client/Camera/CameraSystems.h"
#include "App/Common/Components/Views.h"
#include "Engine/Scene/Camera.h"
#include "Tests/Client/Map/MapViewsTest.h"
#include "Vocabulary/C_Transform.h"

namespace Varnholt::Client {
namespace {

using namespace Common;

struct CameraTest : MapViewsTest {
  CameraTest() {
    AddCamera(World);
    World.Add<C_CameraTarget>(Hero);
    Game.Step();
  }
  ~CameraTest() override { Played.reset(); }

  glm::vec3& HeroPlace() { return World.At<C_Transform>(Hero).Position; }
  glm::vec3 HeroFromCamera() {
    return HeroPlace() - Engine::Camera::Main()->Object().GetTransform().Position();
  }

  Engine::World& World = Game.Client.World;
  const Engine::Entity Hero = [this] {
    Game.Step();
    return World.SingleEntity<C_HeroTag>();
  }();
};

TEST_F(CameraTest, AHeroWhoRunsStraightOnStandsStillOnTheScreen) {
  const auto run = [&](double seconds) {
    HeroPlace().z += 4 * static_cast<float>(seconds);
    Game.Step(seconds);
  };
  World.At<C_Transform>(Hero).Rotation = glm::quat(1, 0, 0, 0);
  for (int i = 0; i < 200; ++i) run(0.02);
  const glm::vec3 before = HeroFromCamera();
  const float ahead = Settings.GetGameSettings().CameraSettings.CameraTargetDistanceFromHero;
  for (const double seconds : {0.01, 0.05, 0.016, 0.033, 0.1, 0.008}) {
    run(seconds);
    // A pixel is more than a hundredth of a unit.
    EXPECT_LT(glm::distance(HeroFromCamera(), before), 0.005f) << seconds;
    EXPECT_NEAR(World.Single<C_CameraMove>().LookPoint.z - HeroPlace().z, ahead, 0.01f) << seconds;
  }
}

TEST_F(CameraTest, ComesBackFromWhatItWasToldToLookAt) {
  const Engine::Entity house = World.Create("House");
  // The temporary target lies where the camera looks already, or elsewhere.
  for (const glm::vec3& place : {World.Single<C_CameraMove>().Target, glm::vec3(9, 0, 9)}) {
    int looks = 0;
    World.Add<C_Transform>(house, {place});
    World.Add<C_CameraTemporaryTarget>(house, {.Duration = 1, .OnFinishLook = [&] { ++looks; }});
    World.Enable<C_CameraTemporaryTarget>(house);
    Play(1);
    EXPECT_EQ(World.Single<C_CameraMove>().Target, place);
    EXPECT_EQ(looks, 0);
    Play(8);
    EXPECT_EQ(looks, 1);
    EXPECT_FALSE(World.IsEnabled<C_CameraTemporaryTarget>(house));
  }
  EXPECT_LT(glm::distance(World.Single<C_CameraMove>().Target, HeroPlace()), 3);
}

TEST_F(CameraTest, ReachesAnotherTargetInTheTimeThatItIsGiven) {
  CameraSettings& settings = const_cast<CameraSettings&>(Settings.GetGameSettings().CameraSettings);
  settings.DependenceType = CameraAnimationDependenceType::Time;
  settings.PositionCameraAnimationTime = settings.HeroCameraMoving.CameraMovingTime = 1;
  settings.SquaredDelta = 10000;
  const Engine::Entity house = World.Create("House");
  World.Add<C_CameraStaticTarget>(house);
  float z = 10;
  for (const CameraMovingType type : {CameraMovingType::Position, CameraMovingType::Rotation}) {
    settings.CameraMovingType = type;
    // Another target, and then one that is as far away as the point before a hero who turns round.
    for (const float step : {20.0f, 2.5f}) {
      const glm::vec3 place(0, 0, z += step);
      World.Add<C_Transform>(house, {place});
      for (int i = 0; i < 25; ++i) Game.Step(0.02);
      EXPECT_GT(glm::distance(World.Single<C_CameraMove>().LookPoint, place), step / 20);
      for (int i = 0; i < 26; ++i) Game.Step(0.02);
      EXPECT_LT(glm::distance(World.Single<C_CameraMove>().LookPoint, place), 0.001f);
    }
  }
}

TEST_F(CameraTest, ShowsWhatASceneWantsEvenBeforeTheFirstStep) {
  World.Add<C_CameraStaticTarget>(Hero);
  const Engine::Entity inventor = World.Create("Inventor");
  World.Add<C_Transform>(inventor, {{9, 0, 9}});
  World.Add<C_CameraStaticTarget>(inventor);
  Game.Step();
  EXPECT_EQ(World.Single<C_CameraMove>().Target, glm::vec3(9, 0, 9));
  World.Enable<C_CameraStaticTarget>(inventor, false);
  Game.Step();
  EXPECT_EQ(World.Single<C_CameraMove>().Target, HeroPlace());
}

}  // namespace
}  // namespace Varnholt::Client
