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
  for (int i = 0; i < 200; ++i) run(0.02);
  const glm::vec3 before = HeroFromCamera();
  for (const double seconds : {0.01, 0.05, 0.016, 0.033, 0.1, 0.008}) {
    run(seconds);
    // A pixel is more than a hundredth of a unit.
    EXPECT_LT(glm::distance(HeroFromCamera(), before), 0.005f) << seconds;
  }
}

TEST_F(CameraTest, ComesBackFromWhatItWasToldToLookAt) {
  const Engine::Entity house = World.Create("House");
  // In the same place as what it looks at already.
  for (const glm::vec3& place : {World.Single<C_CameraMove>().Target, glm::vec3(9, 0, 9)}) {
    int looks = 0;
    World.Add<C_Transform>(house, {place});
    World.Add<C_CameraTemporaryTarget>(house, {.Duration = 1, .OnFinishLook = [&] { ++looks; }});
    World.Enable<C_CameraTemporaryTarget>(house);
    Play(1);
    EXPECT_EQ(World.Single<C_CameraMove>().Target, place);
    EXPECT_EQ(looks, 0);
    Play(4);
    EXPECT_EQ(looks, 1);
    EXPECT_FALSE(World.IsEnabled<C_CameraTemporaryTarget>(house));
  }
  EXPECT_LT(glm::distance(World.Single<C_CameraMove>().Target, HeroPlace()), 3);
}

}  // namespace
}  // namespace Varnholt::Client
