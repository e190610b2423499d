#include "Engine/Ui/LayoutFlaws.h"

#include "Tests/Engine/Ui/UiTest.h"

namespace Engine {
namespace {

using testing::HasSubstr;
using testing::IsEmpty;

using LayoutFlaws = UiTest;

TEST_F(LayoutFlaws, TellsWhatAPlayerWouldSee) {
  const std::string button = R"("Slab": {}, "Button": {}})",
                    word = R"("Text": {"Text": "Welcome", "Size": 40}})";
  const std::string sign =
      R"({"name": "A", "Rect": {"Width": 300, "Height": 100}, "Slab": {}, "children": [{"name": "B", )";
  const std::string row =
      R"({"name": "Row", "Rect": {"Width": 300}, "HorizontalGroup": {}, "children": [{"name": "A", "Rect": {"Width": 80}}, {"name": "B", )";
  const std::pair<std::string, const char*> cases[] = {
      {sign + word + "]}", nullptr},
      {sign + R"("Text": {"Text": "Welcome home", "Size": 60, "Wraps": false}}]})",
       "leaves what it stands on"},
      {R"({"name": "List", "Rect": {"Height": 16, "Clips": true}, "children": [)" + sign + word + "]}]}",
       nullptr},
      {sign + word + R"(, {"name": "C", "Rect": {"Left": 0, "Width": 140}, "Slab": {}}]})",
       "half covered by"},
      {sign + word + R"(, {"name": "C", "angles": [0, 0, 8], "Rect": {"Height": 5}, "Slab": {}}]})", nullptr},
      {R"({"name": "A", )" + word + R"(, {"name": "B", "Rect": {"X": 40, "Width": 300}, )" + word,
       "touches \"Welcome\""},
      {R"({"name": "A", "Rect": {"Right": -100, "Width": 300}, )" + word, "is cut off"},
      {R"({"name": "A", "Rect": {"Top": 0, "Height": 60}, )" + word, "at the rim"},
      {R"({"name": "A", "Rect": {"Width": 200, "Height": 60}, )" + button, "too small for a thumb"},
      {R"({"name": "A", "Rect": {"Width": 200, "Height": 100}, )" + button +
           R"(, {"name": "B", "Rect": {"X": 150, "Width": 200, "Height": 100}, )" + button,
       "lies on the button"},
      {row + R"("Rect": {"Width": 270}}]})", "is longer than its place"},
      {row + R"("Rect": {"Width": 270}, "LayoutElement": {"Share": 1}}]})", nullptr},
      {sign + R"("Rect": {"Right": -20, "Top": -20, "Width": 60, "Height": 60}, "Slab": {}}]})", nullptr},
      {sign + R"("Rect": {"Right": -40, "Width": 100, "Height": 60}, "Slab": {}}]})", "leaves the panel"},
  };
  App.GetScreen().SafeMax.y -= 100;
  for (const auto& [elements, flaw] : cases) {
    SceneObject& canvas = ShowOnCanvas(elements);
    const std::vector<std::string> flaws = FindLayoutFlaws(canvas, App.GetScreen());
    if (flaw) {
      EXPECT_THAT(flaws, testing::Contains(HasSubstr(flaw))) << elements;
    } else {
      EXPECT_THAT(flaws, IsEmpty()) << elements;
    }
    canvas.DestroyNow();
  }
}

TEST_F(LayoutFlaws, ARowMayBeShownBesideItsPlace) {
  SceneObject& canvas = ShowOnCanvas(
      R"({"name": "Row", "Rect": {"Width": 300}, "HorizontalGroup": {}, "children": [{"name": "A", "Rect": {"Width": 80}}]})");
  Rect::Of(*canvas.FindByPath("Row")).ShiftChildren({-200, 0});
  EXPECT_THAT(FindLayoutFlaws(canvas, App.GetScreen()), IsEmpty());
}

}  // namespace
}  // namespace Engine
