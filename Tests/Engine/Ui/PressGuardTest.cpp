#include "Engine/Ui/Button.h"
#include "Engine/Ui/CanvasGroup.h"
#include "Engine/Ui/Slab.h"
#include "Tests/Engine/Ui/UiTest.h"

namespace Engine {
namespace {

// Two buttons that buy something, the first above the second in a list, and a cover that is away.
class PressGuardTest : public UiTest {
 protected:
  PressGuardTest() {
    ShowOnCanvas(R"({"name": "List", "Rect": {"Top": 0}, "CanvasGroup": {}, "VerticalGroup": {}, "children": [
        {"name": "A", "Rect": {"Height": 200}, "Slab": {}, "Button": {"IsWeighty": true, "IsBackButton": true}},
        {"name": "B", "Rect": {"Height": 200}, "Slab": {}, "Button": {"IsWeighty": true}}]},
      {"name": "Cover", "active": false, "Slab": {}})");
    for (const char* const name : {"A", "B"}) {
      Button& button = *At("Screen/List/" + std::string(name)).Find<Button>();
      _subscriptions += button.Clicked.Subscribe([this, name] { Bought += name; });
      _subscriptions += button.Refused.Subscribe([this] { Bought += '!'; });
    }
  }

  Button& A() { return *At("Screen/List/A").Find<Button>(); }
  void Wait(double seconds) {
    for (double waited = 0; waited < seconds; waited += 1.0 / 60) RunFrames();
  }
  // What is bought by a tap after so long a wait. Upper is on A at first, Lower on B.
  std::string TapAfter(double seconds, const glm::vec2& pixel) {
    Wait(seconds);
    Bought.clear();
    Tap(pixel);
    return Bought;
  }

  static constexpr double Short = 0.42, Long = 0.52;
  static constexpr glm::vec2 Upper{500, 1820}, Lower{500, 1620};
  std::string Bought;

 private:
  Subscriptions _subscriptions;
};

TEST_F(PressGuardTest, ActsOnlyWhenThePlayerHasSeenItForHalfASecond) {
  const Subscription refresh = A().Clicked.Subscribe([this] {
    A().Object().SetActive(false);
    A().Object().SetActive(true);
  });
  EXPECT_EQ(TapAfter(0.15, Upper), "") << "it has just appeared";
  Wait(0.25);
  EXPECT_TRUE(A().Object().Find<Slab>()->IsWaiting());
  Wait(0.1);
  EXPECT_FALSE(A().Object().Find<Slab>()->IsWaiting());
  EXPECT_EQ(TapAfter(0, Upper), "A") << "who taps on is heard as soon as he has seen it";
  EXPECT_EQ(TapAfter(0, Upper), "") << "the second tap of two";
  for (int tap = 0; tap < 5; ++tap) EXPECT_EQ(TapAfter(0.35, Upper), "") << "who taps on buys once";
  EXPECT_EQ(TapAfter(Short, Upper), "A") << "who taps calmly buys again";
  EXPECT_EQ(TapAfter(0, Lower), "B") << "each button counts for itself";
  A().OnClicked({});
  EXPECT_EQ(Bought, "BA") << "without a finger nobody needs to see it";

  Wait(Long);
  Bought.clear();
  for (int tap = 0; tap < 3; ++tap) {
    App.GetTouches().Press(0, Upper);
    Wait(0.3);
    App.GetTouches().Release(0, Upper);
    Wait(0.2);
  }
  EXPECT_EQ(Bought, "AAA") << "a slow finger";
  App.GetTouches().Press(0, Upper);
  Wait(Long);
  App.GetTouches().Release(0, Upper);
  EXPECT_EQ(TapAfter(0.05, Upper), "") << "it trembles as it leaves";

  Wait(Long);
  A().WantRest(1.5);
  EXPECT_EQ(TapAfter(1.4, Upper), "");
  EXPECT_EQ(TapAfter(0.35, Upper), "");
  EXPECT_EQ(TapAfter(Short, Upper), "A") << "who goes on tapping calmly means it";

  Wait(Long);
  At("Screen").SetActive(false);
  RunFrames();
  At("Screen").SetActive(true);
  App.RunFrame(20);
  EXPECT_EQ(TapAfter(0, Upper), "") << "nobody saw it in a frame that took long";
}

TEST_F(PressGuardTest, WaitsAnewWhenAPressWouldDoSomethingElse) {
  A().SetDeal("Axe for 5");
  Wait(Long);
  A().SetDeal("Axe for 5");
  EXPECT_EQ(TapAfter(0, Upper), "A");
  Wait(Long);
  A().SetDeal("Axe for 50");
  EXPECT_EQ(TapAfter(Short, Upper), "");
  Wait(Long);
  App.GetTouches().Press(0, Upper);
  RunFrames();
  A().SetDeal("Sword for 50");
  App.GetTouches().Release(0, Upper);
  RunFrames();
  EXPECT_EQ(Bought, "") << "the deal changed under the finger";

  CanvasGroup& list = *At("Screen/List").Find<CanvasGroup>();
  list.SetInteractable(false);
  EXPECT_EQ(TapAfter(Short, Upper), "");
  EXPECT_EQ(TapAfter(Long, Upper), "!") << "what is locked for long tells so";
  list.SetInteractable(true);
  EXPECT_EQ(TapAfter(Short, Upper), "");
}

TEST_F(PressGuardTest, WantsToHaveLainUnderTheFinger) {
  Wait(Long);
  At("Screen/Cover").SetActive(true);
  Wait(0.1);
  At("Screen/Cover").SetActive(false);
  EXPECT_EQ(TapAfter(Short, Upper), "") << "it was covered";

  Wait(Long);
  RectAt("Screen/List").SetPosition({0, 50});
  EXPECT_EQ(TapAfter(0, {500, 1780}), "A") << "this point was on it before, too";
  Wait(Long);
  RectAt("Screen/List").SetPosition({0, 0});
  EXPECT_EQ(TapAfter(0, {500, 1740}), "") << "this one was on the other";

  Wait(Long);
  At("Screen/List/A").SetActive(false);
  EXPECT_EQ(TapAfter(Short, Upper), "") << "the list has closed up under the finger";
  EXPECT_EQ(TapAfter(Long, Upper), "B");
}

TEST_F(PressGuardTest, IsNotMeantByWhoSteersOrTapsOn) {
  for (const double pause : {0.3, 0.3, 0.3, Long, Long}) {
    Drag({Upper, Upper + glm::vec2(0, 40)});
    Wait(pause);
    EXPECT_FALSE(A().Object().Find<Slab>()->IsWaiting());
  }
  EXPECT_EQ(Bought, "");

  At("Screen/Cover").SetActive(true);
  Tap(Upper);
  At("Screen/Cover").SetActive(false);
  for (int tap = 0; tap < 3; ++tap) EXPECT_EQ(TapAfter(0.3, Upper), "") << "he taps on where the cover was";
  EXPECT_EQ(TapAfter(0.3, Upper), "A") << "he must have noticed";

  for (const bool hasSteered : {true, false}) {
    Wait(Long);
    At("Screen/Cover").SetActive(true);
    Drag({Upper, Upper + glm::vec2(0, hasSteered ? 40 : 0)});
    Wait(hasSteered ? 0 : 1);
    At("Screen/Cover").SetActive(false);
    EXPECT_EQ(TapAfter(0.3, Upper), "");
    EXPECT_EQ(TapAfter(0.3, Upper), "A") << "he has steered there, or tapped long ago";
  }
}

TEST_F(PressGuardTest, OnlyTheLastOfSeveralFingersPresses) {
  for (const glm::vec2& resting : {Upper, Lower}) {
    Wait(Long);
    App.GetTouches().Press(1, resting);
    EXPECT_EQ(TapAfter(Long, Upper), "A");
    App.GetTouches().Release(1, resting);
    RunFrames(2);
    EXPECT_EQ(Bought, "A");
  }
}

TEST_F(PressGuardTest, CountsTogetherWithTheCardAroundIt) {
  Show(
      R"({"name": "Shop", "Canvas": {}, "children": [{"name": "Card", "Slab": {}, "Button": {"IsWeighty": true},
      "children": [{"name": "Buy", "Rect": {"Bottom": 0, "Height": 200}, "Slab": {}, "Button": {"IsWeighty": true}}]}]})");
  Button& card = *At("Shop/Card").Find<Button>();
  const Subscription cards = card.Clicked.Subscribe([this] { Bought += "card"; });
  const Subscription buttons =
      At("Shop/Card/Buy").Find<Button>()->Clicked.Subscribe([this] { Bought += "button"; });
  constexpr glm::vec2 OnCard{500, 1000}, OnButton{500, 100};
  EXPECT_EQ(TapAfter(Long, OnCard), "card");
  EXPECT_EQ(TapAfter(0, OnButton), "");
  EXPECT_EQ(TapAfter(Long, OnButton), "button");
  EXPECT_EQ(TapAfter(0, OnCard), "");
  Wait(Long);
  card.SetDeal("Axe");
  EXPECT_EQ(TapAfter(0, OnButton), "");
  Wait(Long);
  At("Shop/Card/Buy").Find<Button>()->SetDeal("for 5");
  EXPECT_EQ(TapAfter(0, OnCard), "");
}

TEST_F(PressGuardTest, MayStandInTheWorldWhileTheCameraMoves) {
  At("Screen").SetActive(false);
  SceneObject& camera = Show(R"({"name": "Camera", "position": [0, 10, -10], "angles": [45, 0, 0],
      "Camera": {"IsMain": true, "OrthographicSize": 9.6}})");
  Show(R"({"name": "Chest", "Canvas": {"IsInWorld": true}, "scale": 0.01, "angles": [45, 0, 0],
      "Rect": {"Width": 200, "Height": 100}, "Slab": {}, "Button": {"IsWeighty": true}})");
  const Subscription clicks = At("Chest").Find<Button>()->Clicked.Subscribe([this] { Bought += "chest"; });
  EXPECT_EQ(TapAfter(Long, {540, 960}), "chest");
  Wait(Long);
  camera.GetTransform().SetPosition({0.5f, 10, -10});
  EXPECT_EQ(TapAfter(0, {400, 960}), "") << "the chest has come here only now";
  EXPECT_EQ(TapAfter(Long, {400, 960}), "chest");
}

TEST_F(PressGuardTest, KeepsToItWhenTheBackButtonPressesIt) {
  Wait(Short);
  EXPECT_TRUE(App.GetInterface().GoBack());
  EXPECT_EQ(Bought, "");
  Wait(Long);
  EXPECT_TRUE(App.GetInterface().GoBack());
  EXPECT_EQ(Bought, "A");
}

}  // namespace
}  // namespace Engine
