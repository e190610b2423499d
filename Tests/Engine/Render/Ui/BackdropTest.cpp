#include "Engine/Render/Ui/Backdrop.h"

#include "Engine/Render/Gpu/RenderTarget.h"
#include "Engine/Ui/Paint.h"
#include "Tests/Engine/Render/GraphicsTest.h"

namespace Engine {
namespace {

class BackdropTest : public GraphicsTest {
 protected:
  static constexpr glm::ivec2 Screen{100, 200};

  BackdropTest() { _canvas.Shapes = {{_shade}, {_panel}}; }

  bool IsNeeded() { return _backdrop.IsNeeded(std::array{&std::as_const(_canvas)}, Screen); }
  // The shade and the panel come and go together. Returns whether a new picture was needed.
  bool Open(float share) {
    for (PaintedShape& shape : _canvas.Shapes) shape.Alpha = share;
    EXPECT_TRUE(IsNeeded());
    if (_backdrop.HasPicture()) return false;
    _backdrop.TakePicture(RenderTarget(Screen, {}));
    return true;
  }

  const PaintedSlab _shade{.Box = {{0, 0}, {100, 200}}, .Face = {Color(0, 0, 0, 0.7f), Color(0, 0, 0, 0.7f)}};
  const PaintedSlab _panel{.Box = {{10, 20}, {90, 180}}, .Radius = 5, .Face = {Color(), Color()}};
  PaintedCanvas _canvas;
  Backdrop _backdrop;
};

TEST_F(BackdropTest, IsDrawnOnceWhenAWindowOpensAndOnceWhenItCloses) {
  EXPECT_TRUE(Open(0));
  EXPECT_FALSE(Open(0.5f));
  EXPECT_FALSE(Open(1));
  EXPECT_TRUE(Open(0.9f));
  EXPECT_FALSE(Open(0.9f));
  EXPECT_FALSE(Open(0.1f));
  _canvas.Shapes.clear();
  EXPECT_FALSE(IsNeeded());
  EXPECT_FALSE(_backdrop.HasPicture());
}

TEST_F(BackdropTest, LeavesTheWorldMovingWhereItIsSeen) {
  PaintedSlab small = _panel;
  small.Box.Max.y = 60;
  PaintedSlab glass = _panel;
  glass.Face.Bottom.a = 0.9f;
  const PaintedShape lightShade{.What = _shade, .Alpha = 0.4f};
  for (const std::vector<PaintedShape>& shapes : std::vector<std::vector<PaintedShape>>{
           {{_panel}}, {{_shade}, {small}}, {{_shade}, {glass}}, {lightShade, {_panel}}}) {
    _canvas.Shapes = shapes;
    EXPECT_FALSE(IsNeeded());
  }
}

}  // namespace
}  // namespace Engine
