#include "Engine/Ui/Rect.h"

#include "Engine/Ui/Canvas.h"
#include "Engine/Ui/LayoutElement.h"
#include "Engine/Ui/Text.h"
#include "Tests/Engine/Ui/UiTest.h"

namespace Engine {
namespace {

using RectTest = UiTest;

// All rects lie in a parent of 1000 × 800 whose lower left corner is at 40, 560.
TEST_F(RectTest, StandsWhereThePrefabSays) {
  const struct {
    const char* Json;
    Bounds Expected;
  } cases[] = {
      {R"({})", {{40, 560}, {1040, 1360}}},
      {R"({"Left": 32, "Top": 60, "Width": 272, "Height": 76})", {{72, 1224}, {344, 1300}}},
      {R"({"Right": 10, "Bottom": 20, "Width": 100, "Height": 50})", {{930, 580}, {1030, 630}}},
      {R"({"Left": 20, "Right": 30, "Top": 0, "Height": 90})", {{60, 1270}, {1010, 1360}}},
      {R"({"Width": 200, "Height": 100, "X": 10, "Y": 40})", {{450, 950}, {650, 1050}}},
      {R"({"Top": 100})", {{40, 560}, {1040, 1260}}},
      {R"({"Left": 0, "Top": 0, "Width": 10, "Height": 20, "Pivot": [0, 1]})", {{40, 1340}, {50, 1360}}},
      {R"({"AnchorMin": [0.5, 0], "AnchorMax": [1, 0.5]})", {{540, 560}, {1040, 960}}},
  };
  for (const auto& [json, expected] : cases) {
    SceneObject& screen =
        ShowOnCanvas(std::string(R"({"name": "Panel", "Rect": {"Width": 1000, "Height": 800},
        "children": [{"name": "Box", "Rect": )") +
                     json + "}]}");
    EXPECT_THAT(RectAt("Screen/Panel/Box").OnScreen(),
                IsBox(expected.Min.x, expected.Min.y, expected.Max.x, expected.Max.y))
        << json;
    screen.DestroyNow();
  }
}

// The middle of the row is at 540, and its place 200 wide.
TEST_F(RectTest, ShrinksARowToItsPlace) {
  ShowOnCanvas(
      R"({"name": "Row", "Rect": {"Width": 200, "Height": 40, "Shrinks": true}, "HorizontalGroup": {},
      "children": [{"name": "A", "Rect": {"Width": 100, "Height": 40}}, {"name": "B", "Rect": {"Width": 100, "Height": 40}}]})");
  EXPECT_THAT(RectAt("Screen/Row/B").OnScreen(), IsBox(540, 940, 640, 980));
  RectAt("Screen/Row/A").SetSize({300, 40});
  EXPECT_THAT(RectAt("Screen/Row/A").OnScreen(), IsBox(440, 950, 590, 970));
  EXPECT_THAT(RectAt("Screen/Row/B").OnScreen(), IsBox(590, 950, 640, 970));
  RectAt("Screen/Row/A").SetSize({50, 40});
  EXPECT_THAT(RectAt("Screen/Row/B").OnScreen(), IsBox(515, 940, 615, 980));
}

TEST_F(RectTest, ShrinksAColumnToItsPlace) {
  ShowOnCanvas(
      R"({"name": "Column", "Rect": {"Width": 100, "Height": 200, "Shrinks": true}, "VerticalGroup": {},
      "children": [{"name": "A", "Rect": {"Width": 50, "Height": 300}}, {"name": "B", "Rect": {"Width": 50, "Height": 100}}]})");
  EXPECT_THAT(RectAt("Screen/Column/B").OnScreen(), IsBox(527.5f, 860, 552.5f, 910));
}

TEST_F(RectTest, CountsUnitsInsideAndPixelsOutside) {
  ShowOnCanvas(R"({"name": "Panel", "active": false, "children": [
      {"name": "Icon", "Rect": {"Right": 40, "Top": 40, "Width": 100, "Height": 100}}]})");
  App.GetScreen().Resize({540, 1200});
  RunFrames();
  Transform& icon = At("Screen/Panel/Icon").GetTransform();
  EXPECT_EQ(RectAt("Screen").Size(), glm::vec2(1080, 2400));
  EXPECT_EQ(icon.Position(), glm::vec3(495, 1155, 0));
  EXPECT_EQ(icon.Scale().x, 0.5f);

  // Flying icons and panels over a point of the world are put at pixels, with a depth.
  icon.SetPosition({100, 200, 41});
  EXPECT_THAT(RectAt("Screen/Panel/Icon").OnScreen(), IsBox(75, 175, 125, 225));
  App.GetScreen().Resize({1080, 2400});
  RunFrames();
  EXPECT_THAT(RectAt("Screen/Panel/Icon").OnScreen(), IsBox(150, 350, 250, 450));
}

TEST_F(RectTest, IsChangedByCode) {
  ShowOnCanvas(R"({"name": "Box", "Rect": {"Left": 0, "Top": 0, "Width": 100, "Height": 100}})");
  Rect& box = RectAt("Screen/Box");
  box.SetSize({200, 300});
  EXPECT_THAT(box.OnScreen(), IsBox(0, 1620, 200, 1920));
  box.SetPivot({0, 0});
  box.SetAnchors({0, 0}, {1, 0});
  box.SetOffsets({10, 20}, {-30, 70});
  EXPECT_THAT(box.OnScreen(), IsBox(10, 20, 1050, 70));
  EXPECT_EQ(box.Position(), glm::vec2(10, 20));
  box.SetHeight(100);
  EXPECT_THAT(box.OnScreen(), IsBox(10, 20, 1050, 120));
}

TEST_F(RectTest, KeepsWhatIsNotOverriddenAndWhatCodeHasSet) {
  ShowOnCanvas(R"({"name": "Plain", "prefab": "Badge"},
                  {"name": "Moved", "prefab": "Badge", "Rect": {"Right": 10, "Height": 60}})");
  Rect& moved = RectAt("Screen/Moved");
  const float width = RectAt("Screen/Plain").Size().x;
  EXPECT_GT(width, 0);
  EXPECT_THAT(moved.OnScreen(), IsBox(1070 - width, 930, 1070, 990));

  moved.Object().GetTransform().SetPosition({500, 600, 0});
  moved.SetHeight(100);
  Rect& copy = Rect::Of(At("Screen").AddChild(CopyTree(moved.Object())));
  EXPECT_EQ(copy.OnScreen(), moved.OnScreen());
  EXPECT_EQ(copy.OnScreen().Center(), glm::vec2(500, 600));
}

// A strip of 600 × 200 with its lower left corner at 0, 0 and three children, of which one is hidden.
TEST_F(RectTest, IsPlacedByGroups) {
  const struct {
    const char* Group;
    const char* First;
    const char* Second;
    Bounds FirstBox, SecondBox;
  } cases[] = {
      {R"("HorizontalGroup": {"Spacing": 20})",
       R"("Rect": {"Width": 100, "Height": 50})",
       R"("Rect": {"Width": 80})",
       {{200, 75}, {300, 125}},
       {{320, 0}, {400, 200}}},
      {R"("HorizontalGroup": {"Padding": {"Left": 10, "Top": 40}})",
       R"("Rect": {"Width": 90})",
       R"("LayoutElement": {"Share": 1})",
       {{10, 0}, {100, 160}},
       {{100, 0}, {600, 160}}},
      {R"("VerticalGroup": {"Spacing": 10, "Horizontal": "Left"})",
       R"("Rect": {"Height": 40})",
       R"("Rect": {"Width": 300, "Height": 70})",
       {{0, 160}, {600, 200}},
       {{0, 80}, {300, 150}}},
      {R"("VerticalGroup": {"Vertical": "Bottom"})",
       R"("Rect": {"Height": 40}, "LayoutElement": {"MinHeight": 60})",
       R"("Rect": {"Height": 70}, "LayoutElement": {"MinHeight": 0})",
       {{0, 0}, {600, 60}},
       {{0, 0}, {600, 0}}},
      {R"("GridGroup": {"CellSize": [280, 60], "Spacing": [20, 10]})",
       R"("Rect": {"Width": 10})",
       R"("Rect": {"Width": 10})",
       {{10, 140}, {290, 200}},
       {{310, 140}, {590, 200}}},
      {R"("GridGroup": {"CellSize": [280, 60], "Spacing": [20, 10], "Columns": 1})",
       R"("Rect": {})",
       R"("Rect": {})",
       {{160, 140}, {440, 200}},
       {{160, 70}, {440, 130}}},
  };
  for (const auto& [group, first, second, firstBox, secondBox] : cases) {
    SceneObject& screen = ShowOnCanvas(
        std::string(R"({"name": "Group", "Rect": {"Left": 0, "Bottom": 0, "Width": 600, "Height": 200}, )") +
        group + R"(, "children": [{"name": "First", )" + first +
        R"(}, {"name": "Hidden", "active": false, "Rect": {"Width": 500, "Height": 90}}, {"name": "Second", )" +
        second + "}]}");
    EXPECT_THAT(RectAt("Screen/Group/First").OnScreen(),
                IsBox(firstBox.Min.x, firstBox.Min.y, firstBox.Max.x, firstBox.Max.y))
        << group;
    EXPECT_THAT(RectAt("Screen/Group/Second").OnScreen(),
                IsBox(secondBox.Min.x, secondBox.Min.y, secondBox.Max.x, secondBox.Max.y))
        << group;
    screen.DestroyNow();
  }
}

// Lists grow with what is put into them, and everything can be read right after.
TEST_F(RectTest, FollowsItsContentAtOnce) {
  ShowOnCanvas(R"({"name": "List", "Rect": {"Left": 0, "Top": 0, "Width": 400, "FitsHeight": true},
      "VerticalGroup": {"Padding": {"Top": 10, "Bottom": 10}, "Spacing": 5}, "children": [
        {"name": "Title", "Text": {"Text": "Short", "Size": 40}},
        {"name": "Row", "HorizontalGroup": {}, "children": [
          {"name": "Icon", "Rect": {"Width": 60, "Height": 60}},
          {"name": "Label", "Text": {"Text": "Word", "Size": 40}, "LayoutElement": {"Share": 1}}]},
        {"name": "Last", "active": false, "Rect": {"Height": 100}}]})");
  Rect& list = RectAt("Screen/List");
  Text& title = *At("Screen/List/Title").Find<Text>();
  Text& label = *At("Screen/List/Row/Label").Find<Text>();
  const float line = 40 * 1.2f;
  EXPECT_FLOAT_EQ(list.Size().y, 20 + line + 5 + 60);
  EXPECT_FLOAT_EQ(label.GetRect().Size().x, 340);

  title.SetText("So many words that they need more than one line of this list");
  EXPECT_GT(title.LineCount(), 1);
  EXPECT_FLOAT_EQ(list.Size().y, 20 + line * static_cast<float>(title.LineCount()) + 5 + 60);
  label.SetText("And here as well, beside the icon");
  EXPECT_GT(label.LineCount(), 1);
  EXPECT_FLOAT_EQ(label.GetRect().Size().y, line * static_cast<float>(label.LineCount()));

  const float before = list.Size().y;
  At("Screen/List/Last").SetActive(true);
  EXPECT_THAT(RectAt("Screen/List/Last").OnScreen(),
              IsBox(0, 1920 - before - 105 + 10, 400, 1920 - before + 5));
  At("Screen/List/Last").SetSiblingIndex(0);
  EXPECT_THAT(RectAt("Screen/List/Last").OnScreen(), IsBox(0, 1810, 400, 1910));
  At("Screen/List/Last").DestroyNow();
  EXPECT_FLOAT_EQ(list.Size().y, before);
}

}  // namespace
}  // namespace Engine
