#include "Engine/Scene/Camera.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Button.h"
#include "Engine/Ui/Canvas.h"
#include "Engine/Ui/CanvasGroup.h"
#include "Engine/Ui/Paint.h"
#include "Engine/Ui/Raycaster.h"
#include "Engine/Ui/Slab.h"
#include "Tests/Engine/Ui/UiTest.h"

namespace Engine {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

class TouchTest : public UiTest {
 protected:
  // Names of the objects that take touches at this point, from front to back.
  std::vector<std::string> HitsAt(const glm::vec2& pixel) {
    std::vector<std::string> names;
    for (const SceneObject* const hit : App.GetInterface().HitsAt(pixel)) names.push_back(hit->Name());
    return names;
  }
  // Names of all slabs that are drawn, from front to back. A slab's radius is its name.
  std::vector<std::string> Seen() {
    std::vector<std::string> names;
    for (const PaintedCanvas* const canvas : App.GetInterface().Paint()) {
      for (const PaintedShape& shape : canvas->Shapes) {
        const int radius = static_cast<int>(std::get<PaintedSlab>(shape.What).Radius);
        names.insert(names.begin(), std::string(1, static_cast<char>(radius)));
      }
    }
    return names;
  }
  // A slab that fills its parent. Its radius gives its name away.
  static std::string Slab(char name, const std::string& more = "") {
    return std::string(R"({"name": ")") + name + R"(", "Slab": {"Radius": )" + std::to_string(name) + "}" +
           more + "}";
  }
  void Count(const std::string& path) {
    _subscriptions += At(path).Find<Button>()->Clicked.Subscribe([this, path] { ++Clicks[path]; });
  }

  std::map<std::string, int> Clicks;

 private:
  Subscriptions _subscriptions;
};

TEST_F(TouchTest, WhatIsSeenOnTopIsTouchedFirst) {
  Show(R"({"name": "High", "Canvas": {"SortingOrder": 5}, "children": [)" + Slab('A') + "]}");
  Show(R"({"name": "Low", "Canvas": {"SortingOrder": 0}, "children": [)" +
       Slab('B', R"(, "children": [)" + Slab('C') + "]") + "," +
       Slab('D', R"(, "Canvas": {"OverrideSorting": true, "SortingOrder": 9})") + "," + Slab('E') + "," +
       Slab('F', R"(, "Canvas": {"SortingOrder": 99})") + "," + Slab('G', R"(, "active": false)") + "]}");
  Show(R"({"name": "Same", "Canvas": {"SortingOrder": 0}, "children": [)" + Slab('H') + "]}");
  RunFrames();
  EXPECT_THAT(Seen(), ElementsAre("D", "A", "H", "F", "E", "C", "B"));
  EXPECT_EQ(HitsAt({500, 500}), Seen());

  At("Low/B").SetSiblingIndex(2);
  At("Low/G").SetActive(true);
  At("High").SetSiblingIndex(2);
  At("High").Find<Canvas>()->SetSortingOrder(0);
  At("Low/D").Find<Canvas>()->SetSortingOrder(-1);
  At("Low/E").SetParent(At("Same"));
  EXPECT_THAT(Seen(), ElementsAre("A", "E", "H", "G", "F", "C", "B", "D"));
  EXPECT_EQ(HitsAt({500, 500}), Seen());
}

TEST_F(TouchTest, GroupsCountTogether) {
  ShowOnCanvas(
      Slab('B', R"(, "Button": {})") +
      R"(, {"name": "Outer", "CanvasGroup": {}, "children": [{"name": "Inner", "CanvasGroup": {}, "children": [)" +
      Slab('A', R"(, "Button": {})") + "]}]}");
  Count("Screen/Outer/Inner/A");
  Count("Screen/B");
  CanvasGroup& outer = *At("Screen/Outer").Find<CanvasGroup>();
  CanvasGroup& inner = *At("Screen/Outer/Inner").Find<CanvasGroup>();

  outer.SetAlpha(0);
  Tap({500, 500});
  EXPECT_EQ(Clicks["Screen/Outer/Inner/A"], 1) << "invisible things still take touches";
  outer.SetInteractable(false);
  Tap({500, 500});
  EXPECT_EQ(Clicks["Screen/Outer/Inner/A"], 1) << "a switched-off group takes the touch and does nothing";
  EXPECT_EQ(Clicks["Screen/B"], 0);
  inner.SetBlocksTouches(false);
  Tap({500, 500});
  EXPECT_EQ(Clicks["Screen/B"], 1) << "a group that does not block lets it through";

  outer.SetAlpha(0.5f);
  inner.SetAlpha(0.5f);
  EXPECT_EQ(App.GetInterface().Paint()[0]->Shapes[1].Alpha, 0.25f);
  EXPECT_EQ(App.GetInterface().Paint()[0]->Shapes[0].Alpha, 1);
}

TEST_F(TouchTest, RaycastersAnswerForTheirPartAndCanBeSwitchedOff) {
  ShowOnCanvas(Slab('A') + R"(, {"name": "Part", "Raycaster": {}, "layer": 7, "children": [)" + Slab('B') +
               "]}");
  Raycaster& raycaster = *At("Screen/Part").Find<Raycaster>();
  EXPECT_THAT(HitsAt({500, 500}), ElementsAre("B", "A"));
  raycaster.SwitchOn(false);
  EXPECT_THAT(HitsAt({500, 500}), ElementsAre("A"));
}

// Tells of clicks that a button does not act on, as sounds of locked buttons need it.
class TestButton final : public Button {
 public:
  static const Record& Description();
  void Greet(const std::string& word) { Word = word; }

  std::string Word;
  int Touched = 0;
  void OnClicked(const Pointer& pointer) override {
    ++Touched;
    Button::OnClicked(pointer);
  }
};
DESCRIBE_COMPONENT_WITH(TestButton, .Inherits<Button>().Callable<&TestButton::Greet>("Greet"));

TEST_F(TouchTest, ButtonsAreClicked) {
  ShowOnCanvas(
      Slab('A', R"(, "Rect": {"Left": 0, "Bottom": 0, "Width": 200, "Height": 200}, "TestButton": {
             "Clicked": [{"target": "A", "call": "Greet", "with": "Hello"}]}, "children": [{"name": "Label", "Text": {"Text": "A"}}])") +
      "," + Slab('B', R"(, "Rect": {"Left": 200, "Bottom": 0, "Width": 200, "Height": 200}, "Button": {})"));
  Count("Screen/A");
  Count("Screen/B");
  TestButton& button = *At("Screen/A").Find<TestButton>();

  Tap({100, 100});
  EXPECT_EQ(Clicks["Screen/A"], 1);
  EXPECT_EQ(button.Word, "Hello");
  Drag({{100, 100}, {300, 100}});
  Drag({{100, 100}, {155, 100}, {100, 100}});
  EXPECT_EQ(Clicks["Screen/A"], 2) << "a finger may slip a little";
  Drag({{100, 100}, {165, 100}, {100, 100}});
  EXPECT_EQ(Clicks["Screen/A"], 2) << "who goes further wants to steer, also if he comes back";
  EXPECT_EQ(Clicks["Screen/B"], 0);

  // One finger rests while another one taps; then the game takes the first one away.
  App.GetTouches().Press(1, {300, 100});
  Tap({100, 100});
  App.GetTouches().CancelAll();
  RunFrames(2);
  EXPECT_EQ(Clicks["Screen/A"], 3);
  EXPECT_EQ(Clicks["Screen/B"], 0);

  button.SetInteractable(false);
  Tap({100, 100});
  EXPECT_EQ(Clicks["Screen/A"], 3);
  EXPECT_EQ(button.Touched, 4);

  // What closes a window does so in the middle of its own click.
  button.SetInteractable(true);
  const Subscription closing = button.Clicked.Subscribe([&] { At("Screen").DestroyNow(); });
  Tap({100, 100});
  EXPECT_EQ(Clicks["Screen/A"], 4);
}

TEST_F(TouchTest, ReachesCanvasesInTheWorldThroughTheCamera) {
  Show(R"({"name": "Camera", "position": [0, 10, -10], "angles": [45, 0, 0],
      "Camera": {"IsMain": true, "OrthographicSize": 9.6}})");
  const std::string panel = R"("Canvas": {"IsInWorld": true}, "scale": 0.01, "angles": [45, 0, 0],
      "Rect": {"Width": 200, "Height": 100}, "children": [)";
  Show(R"({"name": "Near", "position": [0, 0, 0], )" + panel + Slab('A') + "]}");
  Show(R"({"name": "Far", "position": [0.5, -1, 1], )" + panel + Slab('B') + "]}");
  RunFrames();
  EXPECT_THAT(RectAt("Near/A").OnScreen(), IsBox(440, 910, 640, 1010));
  EXPECT_THAT(RectAt("Far/B").OnScreen(), IsBox(490, 910, 690, 1010));
  EXPECT_THAT(HitsAt({600, 960}), ElementsAre("A", "B"));
  EXPECT_EQ(HitsAt({600, 960}), Seen());
  EXPECT_THAT(HitsAt({450, 960}), ElementsAre("A"));
  EXPECT_THAT(HitsAt({450, 1020}), ElementsAre());

  // The same panel on the screen, with its local values kept.
  Show(R"({"name": "Overlay", "Canvas": {}})");
  At("Near").SetParent(At("Overlay"));
  At("Overlay/Near").GetTransform().SetLocalScale(1);
  At("Overlay/Near").GetTransform().SetLocalAngles({0, 0, 0});
  At("Overlay/Near").GetTransform().SetPosition({200, 300, 17});
  EXPECT_THAT(HitsAt({110, 300}), ElementsAre("A"));
  At("Overlay/Near").GetTransform().SetLocalScale(0);
  EXPECT_THAT(HitsAt({200, 300}), ElementsAre());
}

TEST_F(TouchTest, FindsWhereAPlayerWouldTap) {
  ShowOnCanvas(
      R"({"name": "Cards", "HorizontalGroup": {}, "children": [
           {"name": "Card", "Rect": {"Width": 300}, "children": [)" +
      Slab('A', R"(, "Button": {}, "children": [{"name": "Label", "Text": {"Text": "A"}}])") + R"(]},
           {"name": "Card", "Rect": {"Width": 300}, "children": [)" +
      Slab('A') + R"(]}]},
         {"name": "Window", "active": false, "children": [{"name": "Cover", "Slab": {}}]},
         {"name": "Away", "Slab": {}, "Rect": {"Left": -200, "Width": 100}},
         {"name": "Ghost", "CanvasGroup": {"Alpha": 0}},
         {"name": "Words", "Text": {"Text": "Words"}, "Rect": {"Left": 0, "Width": 100, "Bottom": 0, "Height": 50}})");
  const auto answer = [this](const std::string& path) -> std::string {
    try {
      const glm::vec2 point = App.GetInterface().FindTapPoint(path);
      return std::to_string(static_cast<int>(point.x)) + " " + std::to_string(static_cast<int>(point.y));
    } catch (const std::exception& error) {
      return error.what();
    }
  };
  EXPECT_EQ(answer("Cards/Card[1]/A"), "390 960");
  EXPECT_EQ(answer("Card[1]/Label"), "390 960");
  EXPECT_EQ(answer("Screen/Card[2]/A"), "690 960");
  EXPECT_THAT(answer("Card/A"),
              HasSubstr("could be any of these:\n  Screen/Cards/Card/A\n  Screen/Cards/Card/A"));
  EXPECT_EQ(answer("Card/B"), "Card/B is nowhere in the interface");
  EXPECT_EQ(answer("Cover"), "Cover is hidden: Screen/Window is not active");
  EXPECT_EQ(answer("Away"), "Away lies outside of the screen, at -150 960");
  EXPECT_EQ(answer("Ghost"), "Ghost is invisible");
  EXPECT_EQ(answer("Words"), "Words takes no touches, nor does anything else at 50 25");
  At("Screen/Window").SetActive(true);
  EXPECT_EQ(answer("Card[1]/A"), "Card[1]/A is covered by Screen/Window/Cover at 390 960");
}

}  // namespace
}  // namespace Engine
