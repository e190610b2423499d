#include "Engine/Ui/Button.h"
#include "Engine/Ui/Image.h"
#include "Engine/Ui/Paint.h"
#include "Engine/Ui/ScrollView.h"
#include "Engine/Ui/Slab.h"
#include "Engine/Ui/Slider.h"
#include "Engine/Ui/Text.h"
#include "Engine/Ui/TextInput.h"
#include "Tests/Engine/Ui/UiTest.h"

namespace Engine {
namespace {

class WidgetTest : public UiTest {
 protected:
  const PaintedCanvas& Painted() { return *App.GetInterface().Paint().at(0); }
  const PaintedSlab& Slab(size_t index) { return std::get<PaintedSlab>(Painted().Shapes.at(index).What); }
};

TEST_F(WidgetTest, SlidersTellOnlyOfValuesThatWereSet) {
  ShowOnCanvas(
      R"({"name": "Slider", "Rect": {"Left": 100, "Bottom": 0, "Width": 400, "Height": 100}, "Slab": {},
      "Slider": {"MaxValue": 10, "Value": 4, "Fill": "Slider/Fill"},
      "children": [{"name": "Fill", "Rect": {}, "Slab": {"StaysRound": true}}]})");
  Slider& slider = *At("Screen/Slider").Find<Slider>();
  std::vector<float> heard;
  const Subscription changes = slider.Changed.Subscribe([&](float value) { heard.push_back(value); });
  EXPECT_THAT(RectAt("Screen/Slider/Fill").OnScreen(), IsBox(100, 0, 260, 100));

  slider.SetValue(7.25f);
  slider.SetValue(7.25f);
  slider.SetValueSilently(9);
  slider.SetMaxValue(8);
  EXPECT_EQ(slider.Value(), 8) << "a limit cuts the value and tells nobody";
  slider.SetValue(99);
  slider.SetLimits(0, 0);
  EXPECT_EQ(slider.NormalizedValue(), 0);
  slider.SetLimits(0, 4);
  Tap({200, 50});
  Drag({{200, 50}, {300, 60}, {900, 60}});
  EXPECT_EQ(heard, (std::vector<float>{7.25f, 1, 2, 4}));
}

TEST_F(WidgetTest, ImagesWithoutTheirPictureAreNotSeen) {
  ShowOnCanvas(R"({"name": "Icon", "Image": {}})");
  RunFrames();
  ASSERT_EQ(Painted().Shapes.size(), 1u) << "a plain area";
  At("Screen/Icon").Find<Image>()->SetSprite({});
  RunFrames();
  EXPECT_EQ(Painted().Shapes.size(), 0u);
}

// A window of 400 × 1000 pixels onto ten buttons of 200 each, with another list inside that runs sideways.
class ScrollTest : public WidgetTest {
 protected:
  ScrollTest() {
    std::string rows;
    for (int i = 0; i < 9; ++i) {
      rows += R"(, {"name": "Row", "Rect": {"Height": 200}, "Slab": {}, "Button": {}})";
    }
    ShowOnCanvas(
        R"({"name": "List", "Rect": {"Left": 0, "Bottom": 0, "Width": 400, "Height": 1000, "Clips": true},
        "Slab": {}, "ScrollView": {"Content": "List/Content"}, "children": [
          {"name": "Content", "Rect": {"Left": 0, "Right": 0, "Top": 0, "FitsHeight": true}, "VerticalGroup": {},
            "children": [{"name": "Shelf", "Rect": {"Height": 200, "Clips": true}, "Slab": {},
              "ScrollView": {"Content": "List/Content/Shelf/Goods", "Horizontal": true, "Vertical": false},
              "children": [{"name": "Goods", "Rect": {"Left": 0, "Width": 1000}}]})" +
        rows + "]}]}");
    List = At("Screen/List").Find<ScrollView>();
    Shelf = At("Screen/List/Content/Shelf").Find<ScrollView>();
    for (size_t i = 0; i < List->Content().Object().ChildCount(); ++i) {
      Button* const button = List->Content().Object().Child(i).Find<Button>();
      if (button) _subscriptions += button->Clicked.Subscribe([this, i] { Clicked.push_back(i); });
    }
    RunFrames();
  }

  ScrollView* List;
  ScrollView* Shelf;
  std::vector<size_t> Clicked;

 private:
  Subscriptions _subscriptions;
};

TEST_F(ScrollTest, MovesByItsNormalizedPosition) {
  EXPECT_EQ(List->VerticalPosition(), 1);
  List->SetVerticalPosition(0.5f);
  EXPECT_EQ(List->Content().OnScreen().Min.y, -500);
  EXPECT_EQ(List->VerticalPosition(), 0.5f);
  List->SetVerticalPosition(0);
  EXPECT_EQ(List->Content().OnScreen().Min.y, 0);
  Tap({200, 100});
  EXPECT_EQ(Clicked, (std::vector<size_t>{9}));
  Tap({200, 1100});
  EXPECT_EQ(Clicked.size(), 1) << "what is cut off takes no touches";

  List->Viewport().SetHeight(3000);
  RunFrames(60);
  EXPECT_EQ(List->VerticalPosition(), 1) << "what fits does not scroll";
  EXPECT_EQ(List->Content().OnScreen().Max.y, 3000);
  List->SetVerticalPosition(0.3f);
  EXPECT_EQ(List->Content().OnScreen().Max.y, 3000);
}

TEST_F(ScrollTest, BringsItemsToTheMiddle) {
  const auto middleOfRow = [&](size_t row) {
    Rect& item = Rect::Of(List->Content().Object().Child(row));
    List->FocusOnItem(item);
    return item.OnScreen().Center().y;
  };
  EXPECT_EQ(middleOfRow(5), 500);
  EXPECT_EQ(middleOfRow(1), 700) << "the list ends above";
  EXPECT_EQ(middleOfRow(9), 100) << "the list ends below";
}

TEST_F(ScrollTest, FollowsAFingerThatDoesNotPress) {
  Drag({{200, 500}, {200, 510}});
  EXPECT_EQ(Clicked, (std::vector<size_t>{2})) << "a finger slips a little when it presses";
  Drag({{200, 300}, {200, 330}, {200, 430}, {200, 430}, {200, 430}, {200, 430}, {200, 430}, {200, 430}});
  EXPECT_EQ(Clicked.size(), 1);
  EXPECT_NEAR(List->Content().OnScreen().Max.y, 1100, 1);
  Drag({{200, 300}, {200, 400}, {200, 500}});
  RunFrames(120);
  EXPECT_GT(List->Content().OnScreen().Max.y, 1250) << "it glides on";

  List->SetVerticalPosition(1);
  Drag({{200, 900}, {200, 600}, {200, 300}});
  EXPECT_LT(List->Content().OnScreen().Max.y, 1000);
  RunFrames(120);
  EXPECT_FLOAT_EQ(List->Content().OnScreen().Max.y, 1000) << "beyond its end it springs back";

  Drag({{300, 900}, {270, 905}, {70, 800}});
  EXPECT_GT(Shelf->NormalizedPosition().x, 0) << "the direction decides which list follows";
  EXPECT_EQ(List->VerticalPosition(), 1);
  Drag({{300, 900}, {300, 940}, {270, 1000}});
  EXPECT_LT(List->VerticalPosition(), 1);
}

TEST_F(ScrollTest, FollowsAWheelAndATrackpad) {
  const glm::vec2 onRows{200, 300}, onShelf{200, 900}, beside{700, 300};
  const auto scroll = [this](const glm::vec2& place, const glm::vec2& way, int frames = 30) {
    App.GetInterface().Scroll(place, place + way);
    RunFrames(frames);
    return glm::vec2(Shelf->Content().OnScreen().Min.x, List->Content().OnScreen().Max.y);
  };
  const struct {
    const char* What;
    glm::vec2 Place, Way, Shown;
  } turns[]{
      {"up and down", onRows, {2, 100}, {0, 1100}},
      {"back", onRows, {0, -60}, {0, 1040}},
      {"sideways, where nothing runs that way", onRows, {-100, 2}, {0, 1040}},
      {"beside the list", beside, {0, 100}, {0, 1040}},
      {"the direction decides which list follows", onShelf, {-100, 2}, {-100, 1040}},
      {"a wheel moves the one that runs up and down", onShelf, {0, 30}, {-100, 1070}},
      {"no further than its end", onRows, {0, 5000}, {-100, 2000}},
      {"from there at once", onRows, {0, -1000}, {-100, 1000}},
  };
  for (const auto& turn : turns) {
    EXPECT_LT(glm::distance(scroll(turn.Place, turn.Way), turn.Shown), 0.01f) << turn.What;
  }

  const float begun = scroll(onRows, {0, 100}, 1).y;
  EXPECT_TRUE(begun > 1000 && begun < 1100) << "it does not jump";
  RunFrames(30);
  Drag({{200, 300}, {200, 400}, {200, 500}});
  const float gliding = List->Content().OnScreen().Max.y;
  EXPECT_NEAR(scroll(onRows, {0, -50}).y, gliding - 50, 0.01f) << "it stops the gliding list";

  for (size_t i = 1; i < List->Content().Object().ChildCount(); ++i) {
    List->Content().Object().Child(i).SetActive(false);
  }
  RunFrames(60);
  EXPECT_FLOAT_EQ(scroll(onShelf, {0, 100}).x, -200) << "a list that runs sideways is alone";
  Show(R"({"name": "Window", "Canvas": {"SortingOrder": 1}, "Slab": {}})");
  EXPECT_FLOAT_EQ(scroll(onShelf, {0, 100}).x, -200) << "a window lies above";
}

TEST_F(WidgetTest, ButtonsSinkWithWhatLiesOnThem) {
  ShowOnCanvas(R"({"name": "Ok", "Rect": {"Left": 0, "Bottom": 0, "Width": 200, "Height": 100},
      "Slab": {"Lip": 10, "Color": "yes"}, "Button": {}, "children": [{"name": "Icon", "Slab": {}}]})");
  App.GetTouches().Press(0, {100, 50});
  App.GetTouches().Release(0, {100, 50});
  float lowest = 0;
  for (int i = 0; i < 40; ++i) {
    RunFrames();
    lowest = std::min(lowest, RectAt("Screen/Ok/Icon").OnScreen().Min.y);
    EXPECT_FLOAT_EQ(Slab(0).Box.Min.y - Slab(0).Lip, -60) << "the lip stands still";
  }
  EXPECT_LT(lowest, -8) << "a quick tap is seen as well";
  EXPECT_THAT(RectAt("Screen/Ok/Icon").OnScreen(), IsBox(0, 0, 200, 100));

  App.GetTouches().Press(0, {100, 50});
  RunFrames(40);
  App.GetTouches().Release(0, {100, 50});
  RunFrames(40);
  EXPECT_THAT(RectAt("Screen/Ok/Icon").OnScreen(), IsBox(0, 0, 200, 100)) << "it was held for long";
}

TEST_F(WidgetTest, OnlyWhatChangedIsPaintedAgain) {
  std::string boxes;
  for (int i = 0; i < 2000; ++i)
    boxes += R"(, {"name": "Box", "Rect": {"Width": 10, "Height": 10}, "Slab": {}})";
  ShowOnCanvas(
      R"({"name": "Fade", "Image": {"Color": "FF0000"}, "children": [{"name": "Label", "Text": {"Text": "a"}}]})" +
      boxes);
  RunFrames();
  const uint64_t revision = Painted().Revision;
  RunFrames(3);
  EXPECT_EQ(Painted().Revision, revision);

  // The fastest counts: a busy machine only ever makes things slower.
  const auto time = [&](const std::function<void()>& change) {
    double fastest = 1;
    for (int i = 0; i < 50; ++i) {
      const auto begin = std::chrono::steady_clock::now();
      change();
      Painted();
      fastest =
          std::min(fastest, std::chrono::duration<double>(std::chrono::steady_clock::now() - begin).count());
    }
    return fastest;
  };
  Image& fade = *At("Screen/Fade").Find<Image>();
  const double one = time([&] { fade.SetAlpha(fade.Alpha() * 0.9f); });
  const double all = time([&] { At("Screen/Fade/Label").SetActive(!At("Screen/Fade/Label").IsActive()); });
  const double none = time([] {});
  EXPECT_LT(one * 10, all);
  EXPECT_LT(none * 10, all);
  EXPECT_NEAR(Slab(0).Face.Top.a, std::pow(0.9f, 50), 1e-4);
}

TEST_F(WidgetTest, TextsCanBeWritten) {
  ShowOnCanvas(R"({"name": "Field", "Rect": {"Width": 400, "Height": 100}, "Slab": {},
      "TextInput": {"Label": "Field/Label", "Text": "wood"}, "children": [{"name": "Label", "Text": {}}]})");
  RunFrames();
  TextInput& input = *At("Screen/Field").Find<TextInput>();
  const auto press = [this](const std::string& key) {
    App.GetKeys().Press(key);
    RunFrames();
    if (key != "left ctrl") App.GetKeys().Release(key);
  };
  App.GetKeys().Write("\b");
  RunFrames();
  EXPECT_EQ(App.GetKeys().Edited(), std::nullopt);
  Tap({540, 960});
  App.GetKeys().Write("en ö\b");
  RunFrames();
  EXPECT_EQ(App.GetKeys().Edited(), "wooden ");
  App.GetClipboard().SetText("Axt");
  press("left ctrl");
  press("v");
  EXPECT_EQ(input.GetText(), "wooden Axt");
  EXPECT_EQ(At("Screen/Field/Label").Find<Text>()->GetText(), "wooden Axt|");
  press("return");
  EXPECT_EQ(App.GetKeys().Edited(), std::nullopt);
  App.GetKeys().Write("!");
  RunFrames();
  EXPECT_EQ(At("Screen/Field/Label").Find<Text>()->GetText(), "wooden Axt");
}

TEST_F(WidgetTest, ASafeAreaKeepsClearOfTheNotchAlsoWhenTheScreenTurns) {
  ShowOnCanvas(R"({"name": "Safe", "SafeArea": {}})");
  RunFrames();
  EXPECT_THAT(RectAt("Screen/Safe").OnScreen(), IsBox(0, 0, 1080, 1920));
  App.GetScreen() = {.Size = {2160, 3840}, .SafeMin = {0, 60}, .SafeMax = {2160, 3740}};
  RunFrames();
  EXPECT_THAT(RectAt("Screen/Safe").OnScreen(), IsBox(0, 60, 2160, 3740));
  App.GetScreen() = {.Size = {3840, 2160}, .SafeMin = {100, 0}, .SafeMax = {3840, 2160}};
  RunFrames();
  EXPECT_THAT(RectAt("Screen/Safe").OnScreen(), IsBox(100, 0, 3840, 2160));
}

TEST_F(WidgetTest, TextsFollowTheLanguageUntilCodeSetsThem) {
  ShowOnCanvas(R"({"name": "Yes", "Text": {"Key": "UI/yes"}}, {"name": "Set", "Text": {"Key": "UI/yes"}})");
  RunFrames();
  Text& yes = *At("Screen/Yes").Find<Text>();
  Text& set = *At("Screen/Set").Find<Text>();
  set.SetText("17");
  Localization& localization = App.GetLocalization();
  for (const size_t language : {1, 0}) {
    localization.Select(language);
    EXPECT_EQ(yes.GetText(), localization.Text("UI", "yes"));
    EXPECT_EQ(set.GetText(), "17");
  }
}

}  // namespace
}  // namespace Engine
