/*
 * Follows a window over the world through opening and closing, and checks when the backdrop asks
 * for a new picture of the world. The fixture plays the renderer: it reports the painted canvas
 * each frame and hands over the pictures that the backdrop lacks. The stage depends on the frames
 * before, so the order of the shares in a test matters.
 */
#include "Engine/Render/Ui/Backdrop.h"

#include "Engine/Render/Gpu/RenderTarget.h"
#include "Engine/Ui/Paint.h"
#include "Tests/Engine/Render/GraphicsTest.h"

namespace Engine {
namespace {

class BackdropTest : public GraphicsTest {
 protected:
  using Stage = Backdrop::Stage;
  static constexpr glm::ivec2 Screen{100, 200};

  // The shade comes first and the panel lies over it. Tests reach them by these places in the
  // list.
  BackdropTest() { _canvas.Shapes = {{_shade}, {_panel}}; }

  Stage Follow() { return _backdrop.Follow(std::array{&std::as_const(_canvas)}, Screen); }
  // The shade and the panel come and go together.
  Stage Show(float share) {
    for (PaintedShape& shape : _canvas.Shapes) shape.Alpha = share;
    const Stage stage = Follow();
    const RenderTarget target(Screen, {});
    // Asked after Follow, which may have let go of the old picture. The count therefore tells how
    // often the world had to be drawn.
    if (!_backdrop.HasWorld()) {
      _worldCount++;
      _backdrop.TakeWorld(target);
    }
    if (stage == Stage::Closing) _backdrop.TakeWindow(target);
    return stage;
  }
  // How much is seen of the window's shapes.
  float AlphaOfShapes() {
    const std::vector<const PaintedCanvas*> chosen = _backdrop.Choose(std::array{&std::as_const(_canvas)});
    // Canvas and shape each have an alpha, and what is seen is their product. An empty choice
    // means that the window's shapes are not drawn in this frame.
    return chosen.empty() ? 0 : chosen[0]->Alpha * chosen[0]->Shapes[0].Alpha;
  }

  const PaintedSlab _shade{.Box = {{0, 0}, {100, 200}}, .Face = {Color(0, 0, 0, 0.7f), Color(0, 0, 0, 0.7f)}};
  const PaintedSlab _panel{.Box = {{10, 20}, {90, 180}}, .Radius = 5, .Face = {Color(), Color()}};
  PaintedCanvas _canvas;
  Backdrop _backdrop;
  int _worldCount = 0;
};

TEST_F(BackdropTest, DrawsTheWorldOnceWhenAWindowOpensAndOnceWhenItCloses) {
  struct Frame {
    float Share;
    Stage Expected;
    float Alpha;
    int WorldCount;
  };
  // While the share rises, one picture of the world is enough. When it falls, the window is kept
  // as a picture: at 0.7 it is still drawn in full, then its shapes give way to that picture and
  // the world is taken a second time. Opening again from 0.1 to 0.5 goes on with this second
  // picture.
  for (const Frame& frame : {Frame{0.8f, Stage::Opening, 0, 1},
                             {0.9f, Stage::Open, 0.9f, 1},
                             {1, Stage::Open, 1, 1},
                             {0.7f, Stage::Closing, 1, 1},
                             {0.4f, Stage::Covering, 0, 2},
                             {0.4f, Stage::Fading, 0, 2},
                             {0.1f, Stage::Fading, 0, 2},
                             // The player has opened it again.
                             {0.5f, Stage::Open, 0.5f, 2}}) {
    EXPECT_EQ(Show(frame.Share), frame.Expected) << frame.Share;
    EXPECT_FLOAT_EQ(AlphaOfShapes(), frame.Alpha) << frame.Share;
    EXPECT_EQ(_worldCount, frame.WorldCount) << frame.Share;
  }
  EXPECT_EQ(Show(0.4f), Stage::Closing);
  // A picture of 100 by 200 does not fit a screen of 99 by 199, so it must go even in the middle
  // of closing.
  EXPECT_EQ(_backdrop.Follow(std::array{&std::as_const(_canvas)}, Screen - 1), Stage::Open);
  EXPECT_FALSE(_backdrop.HasWorld()) << "the screen has another size";
  _canvas.Shapes.clear();
  EXPECT_EQ(Follow(), Stage::None);
  EXPECT_FALSE(_backdrop.HasWorld());
}

TEST_F(BackdropTest, LeavesTheWorldMovingWhereItIsSeen) {
  PaintedSlab small = _panel;
  small.Box.Max.y = 60;
  PaintedSlab glass = _panel;
  glass.Face.Bottom.a = 0.9f;
  const PaintedShape lightShade{.What = _shade, .Alpha = 0.4f};
  // In turn: a panel without a shade, a panel only 40 high, a panel whose lower edge lets a tenth
  // through, and a shade of just 0.7 * 0.4 = 0.28.
  for (const std::vector<PaintedShape>& shapes : std::vector<std::vector<PaintedShape>>{
           {{_panel}}, {{_shade}, {small}}, {{_shade}, {glass}}, {lightShade, {_panel}}}) {
    _canvas.Shapes = shapes;
    EXPECT_EQ(Follow(), Stage::None);
  }
}

}  // namespace
}  // namespace Engine
