#include "App/Client/Input/Joystick.h"

#include "App/Client/Input/InputManager.h"
#include "App/Client/LoadingScreen/LoadingScreenManager.h"
#include "App/Client/LoadingScreen/LoadingScreenView.h"
#include "App/Client/Windows/MessagePopup.h"
#include "App/Common/Services/PauseStatusManager.h"
#include "Tests/Client/InterfaceTest.h"

namespace Varnholt::Client {
namespace {

struct JoystickTest : InterfaceTest {
  JoystickTest() { Registry.LoadingScreen->Object().SetActive(false); }
  void Pull(int finger, const glm::vec2& way) {
    App.GetTouches().Press(finger, Start);
    RunFrames(1);
    App.GetTouches().Move(finger, Start + way * Stick.Reach());
    RunFrames(1);
  }

  Joystick& Stick = *Registry.Joystick;
  const glm::vec2 Start = Stick.Place() + glm::vec2(40, 90);
};

TEST_F(JoystickTest, LiesUnderTheFirstFingerAndFollowsOnlyIt) {
  Pull(3, {0, 0.5f});
  EXPECT_THAT(glm::distance(Stick.Place(), Start), testing::Lt(0.5f));
  EXPECT_NEAR(Stick.Value().y, 0.5f, 0.01f);
  Pull(4, {1, 0});
  App.GetTouches().Release(4, Start);
  RunFrames(2);
  EXPECT_NEAR(Stick.Value().y, 0.5f, 0.01f);
  App.GetTouches().Move(3, Start + glm::vec2(3, 0) * Stick.Reach());
  RunFrames(1);
  EXPECT_NEAR(Stick.Value().x, 1, 0.01f);
}

TEST_F(JoystickTest, TakesOverAFingerThatCameBeforeTheWorldWasSeen) {
  auto& screen = Common::ManagerFactory::Get<LoadingScreenManager>();
  screen.Init(Registry);
  screen.StartLoading(LoadingType::MapTransition);
  Settle();
  Pull(1, {0, 1});
  screen.EndLoading();
  Settle();
  EXPECT_NEAR(Stick.Value().y, 1, 0.01f);
  App.GetTouches().Release(1, Start);
  RunFrames(1);
  EXPECT_EQ(Stick.Value(), glm::vec2(0));
}

TEST_F(JoystickTest, IsLetGoByWhateverEndsTheTouch) {
  const std::vector<std::pair<const char*, std::function<void()>>> ends{
      {"lifted", [&] { App.GetTouches().Release(1, Start); }},
      {"the phone rings", [&] { App.SetFocused(false), App.SetFocused(true); }},
      {"the hero dies", [&] { UI.LockTouches(true); }},
  };
  for (const auto& [name, end] : ends) {
    Pull(1, {0, 1});
    ASSERT_NEAR(Stick.Value().y, 1, 0.01f) << name;
    end();
    RunFrames(1);
    EXPECT_EQ(Stick.Value(), glm::vec2(0)) << name;
    App.GetTouches().CancelAll();
    UI.LockTouches(false);
    RunFrames(2);
  }
}

TEST_F(JoystickTest, CanBeReplacedByKeysWhileItIsAvailable) {
  InputManager input;
  input.Init(&Stick, App.GetKeys());
  App.GetKeys().Press("w");
  RunFrames(1);
  EXPECT_EQ(input.GetInput(), glm::vec2(0, 1));
  auto& pause = Common::ManagerFactory::Get<Common::PauseStatusManager>();
  const std::vector<std::tuple<const char*, std::function<void()>, std::function<void()>>> stops{
      {"a scene is played", [&] { UI.LockTouches(true, TouchLock::Scene); },
       [&] { UI.LockTouches(false, TouchLock::Scene); }},
      {"a window is open", [&] { UI.Windows.Open<ErrorPopup>({}); }, [&] { UI.Windows.Reset(); }},
      {"an ad is shown", [&] { pause.OnAdsStart(); }, [&] { pause.OnAdsFinish(); }},
  };
  for (const auto& [name, begin, end] : stops) {
    begin();
    RunFrames(2);
    EXPECT_EQ(input.GetInput(), glm::vec2(0)) << name;
    end();
    Settle();
    EXPECT_EQ(input.GetInput(), glm::vec2(0, 1)) << name;
  }
}

TEST_F(JoystickTest, ShowsHowToWalkUntilItWasPulled) {
  const Engine::SceneObject& hint = *Stick.Object().FindByPath("Area/Stick/Knob/Finger");
  Stick.PlayHint(true);
  for (const glm::vec2& way : {glm::vec2(0), glm::vec2(0, 1)}) {
    EXPECT_TRUE(hint.IsActive());
    Pull(1, way);
    EXPECT_FALSE(hint.IsActive());
    App.GetTouches().Release(1, Start);
    RunFrames(2);
  }
  EXPECT_FALSE(hint.IsActive());
}

}  // namespace
}  // namespace Varnholt::Client
