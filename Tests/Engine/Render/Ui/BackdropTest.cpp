#include "Engine/Render/Ui/Backdrop.h"

#include "Engine/Ui/Paint.h"
#include "Tests/Engine/Render/GraphicsTest.h"

namespace Engine {
namespace {

class BackdropTest : public GraphicsTest {
 protected:
  static constexpr glm::ivec2 Screen{100, 200};

  BackdropTest() { _canvas.Shapes = {{_shade}, {_panel}}; }

  const LargePanel* FindPanel(int frames) {
    const LargePanel* panel = nullptr;
    for (int i = 0; i < frames; ++i) panel = _backdrop.FindPanel(std::array{&std::as_const(_canvas)}, Screen);
    return panel;
  }

  const PaintedSlab _shade{.Box = {{0, 0}, {100, 200}}, .Face = {Color(0, 0, 0, 0.7f), Color(0, 0, 0, 0.7f)}};
  const PaintedSlab _panel{.Box = {{10, 20}, {90, 180}}, .Radius = 5, .Face = {Color(), Color()}};
  PaintedCanvas _canvas;
  Backdrop _backdrop;
};

TEST_F(BackdropTest, WaitsUntilTheWindowStandsStill) {
  EXPECT_FALSE(FindPanel(5));
  const LargePanel* const panel = FindPanel(60);
  ASSERT_TRUE(panel);
  EXPECT_EQ(*panel, (LargePanel{0, 1, {{16, 26}, {84, 174}}}));
  _canvas.Shapes[1].ToCanvas[2].y = 3;
  EXPECT_FALSE(FindPanel(1));
  EXPECT_FALSE(_backdrop.HasPicture());
  EXPECT_TRUE(FindPanel(60));
}

TEST_F(BackdropTest, LeavesTheWorldMovingWhereItIsSeen) {
  PaintedSlab small = _panel;
  small.Box.Max.y = 60;
  PaintedSlab glass = _panel;
  glass.Face.Bottom.a = 0.9f;
  for (const std::vector<PaintedShape>& shapes :
       std::vector<std::vector<PaintedShape>>{{{_panel}}, {{_shade}, {small}}, {{_shade}, {glass}}}) {
    _canvas.Shapes = shapes;
    EXPECT_FALSE(FindPanel(60));
  }
}

}  // namespace
}  // namespace Engine
