/*
 * Paints canvases into an offscreen target and reads pixels back, to check looks, order, clipping
 * and placing. Canvas heights run upwards while the rows of a picture run downwards, so a pixel
 * near the top of the canvas has a small row number. The clear colour has no channel at 255, so a
 * full channel can only come from a shape.
 */
#include "Engine/Render/Ui/InterfaceDrawer.h"

#include "Engine/Render/Gpu/DrawState.h"
#include "Engine/Render/Gpu/RenderTarget.h"
#include "Engine/Render/RenderTexture.h"
#include "Engine/Text/Font.h"
#include "Engine/Text/TextLayout.h"
#include "Engine/Ui/Paint.h"
#include "Tests/Engine/Render/GraphicsTest.h"

namespace Engine {
namespace {

const Color Ink = Color::Hex(0x3B2A4A);

// Sets each part of a slab that the drawer knows, so that one picture covers face, rim, lip and
// shadow together.
PaintedSlab MakeButton(const Bounds& box) {
  return {.Box = box,
          .Radius = 20,
          .Face = {Color::Hex(0x7CCB74), Color::Hex(0x78C46E)},
          .RimSide = 4,
          .RimTop = 5,
          .RimBottom = 2,
          .Rim = {Color::Hex(0xB7E2B3), Color::Hex(0x96D590)},
          .Lip = 8,
          .LipColors = {Color::Hex(0x3F9A6E), Color::Hex(0x3A8E65)},
          .Shadow = Ink.WithAlpha(0.3f),
          .ShadowDrop = 16,
          .ShadowSoftness = 16};
}

class InterfaceDrawerTest : public GraphicsTest {
 protected:
  Picture Draw(const PaintedCanvas& canvas, glm::ivec2 size, const glm::mat4& worldToClip = glm::mat4(1)) {
    // The shapes are prepared before the target is in use; clearing and drawing then go to the
    // target that was used last.
    _drawer.Prepare(std::array{&canvas}, worldToClip, size);
    const RenderTarget target(size, {});
    target.Use();
    RenderTarget::Clear(Color::Hex(0xABCD5A));
    _drawer.Draw(size);
    EXPECT_TRUE(CheckGraphics("drawing the interface"));
    return target.Read();
  }

  InterfaceDrawer _drawer;
};

TEST_F(InterfaceDrawerTest, DrawsButtonsAndTheirTexts) {
  TextLayout layout;
  layout.SetFont(std::make_shared<Font>(FontConfig{{"comfortaa/Comfortaa-Bold.ttf"}, 0.04f, 0.04f}, ""));
  // A letter beyond ASCII and a change of colour within the word, both of which the layout must
  // get through without a gap.
  layout.SetText("Kä<color=FFC145>uf</color>e");
  layout.SetFormat({.Size = 38});
  layout.SetBox({140, 60});
  // Holds only a pointer to the layout, which must therefore live until the canvas is drawn.
  const PaintedText label{
      .Layout = &layout, .Corner = {20, 30}, .Fill = Color(), .OutlineWidth = 4, .Outline = Ink};
  const PaintedSlab button = MakeButton({{20, 30}, {160, 90}});
  // Given column by column: the first two leave the shape as it is, the third moves it by 160 to
  // the right.
  const glm::mat3x2 toTheRight(1, 0, 0, 1, 160, 0);

  PaintedCanvas canvas;
  // The moved button reaches from 180 to 320, so the clip cuts off its last 30 units.
  const Bounds clip{{0, 0}, {290, 110}};
  canvas.Shapes = {{button}, {label}};
  canvas.Shapes.push_back(
      {.What = button, .ToCanvas = toTheRight, .Alpha = 0.7f, .Greyness = 1, .Clip = clip});
  canvas.Shapes.push_back(
      {.What = label, .ToCanvas = toTheRight, .Alpha = 0.7f, .Greyness = 1, .Clip = clip});
  ExpectPicture(Draw(canvas, {330, 110}), "button");
}

// What can be drawn together is, but never across something that lies in between.
TEST_F(InterfaceDrawerTest, KeepsTheOrderInFewCalls) {
  const std::shared_ptr<RenderTexture> texture = std::make_shared<RenderTexture>(glm::ivec2(4));
  texture->Drawn = std::make_shared<RenderTarget>(glm::ivec2(4), RenderTarget::Options{});
  // Clearing fills the target in use, so the texture must be used first to become blue.
  texture->Drawn->Use();
  RenderTarget::Clear(Color(0, 0, 1));

  PaintedCanvas canvas;
  for (int i = 0; i < 5; ++i) {
    const glm::vec2 corner(i * 20, 0);
    canvas.Shapes.push_back(
        {.What = PaintedSlab{.Box = {corner, corner + 16.0f}, .Face = {Color(1, 0, 0), Color(1, 0, 0)}},
         .Clip = Bounds{corner, corner + 15.0f}});
    canvas.Shapes.push_back({PaintedPicture{.Box = {corner, corner + 12.0f}, .Texture = texture}});
    canvas.Shapes.push_back(
        {PaintedSlab{.Box = {corner, corner + 8.0f}, .Face = {Color(0, 1, 0), Color(0, 1, 0)}}});
  }
  const Picture picture = Draw(canvas, {100, 20});
  // Fifteen shapes in three calls. The columns stand 20 apart and are at most 16 wide, so shapes
  // of one kind can go together. Within a column they overlap, and red, picture and green must
  // keep their order.
  EXPECT_EQ(_drawer.CallCount(), 3);
  for (int i = 0; i < 5; ++i) {
    // Column 14 lies beside the picture and on the red slab. Row 5 is the height from 14 to 15,
    // just inside the clip; row 4 lies above it, though the slab itself goes on to 16.
    EXPECT_EQ(picture.At(i * 20 + 14, 5)[0], 255);
    EXPECT_NE(picture.At(i * 20 + 14, 4)[0], 255);
    // Row 15 is the height from 4 to 5. Column 10 is past the green slab, 8 wide, but on the
    // picture, 12 wide; column 4 is on the green one.
    EXPECT_EQ(picture.At(i * 20 + 10, 15)[2], 255);
    EXPECT_EQ(picture.At(i * 20 + 4, 15)[1], 255);
  }
}

TEST_F(InterfaceDrawerTest, DrawsNothingOutsideOfAClip) {
  PaintedCanvas canvas;
  canvas.Shapes.push_back(
      {PaintedSlab{.Box = {{0, 0}, {100, 100}}, .Face = {Color(1, 0, 0), Color(1, 0, 0)}}});
  // Slab and clip do not meet: one starts at 60, the other ends at 40. What is left between them
  // has a negative height and must not be drawn as an area turned over.
  canvas.Shapes.push_back(
      {.What = PaintedSlab{.Box = {{0, 60}, {100, 160}}, .Face = {Color(0, 1, 0), Color(0, 1, 0)}},
       .Clip = Bounds{{0, 0}, {100, 40}}});
  const Picture picture = Draw(canvas, {100, 100});
  for (int y = 10; y < 100; y += 10) EXPECT_EQ(picture.At(50, y)[0], 255) << "at " << y;
}

TEST_F(InterfaceDrawerTest, PlacesCanvasesOfTheWorldThroughTheCamera) {
  PaintedCanvas canvas;
  canvas.IsInWorld = true;
  canvas.Place[3] = glm::vec4(1, 0, 0, 1);
  canvas.Shapes.push_back({PaintedSlab{.Box = {{0, 0}, {1, 1}}, .Face = {Color(1, 0, 0), Color(1, 0, 0)}}});
  glm::mat4 camera(0.5f);
  // The constructor put 0.5 here as well, which would undo the scaling when dividing by w.
  camera[3][3] = 1;
  const Picture picture = Draw(canvas, {40, 40}, camera);
  // The slab covers 1 to 2 in the world, 0.5 to 1 after the camera, and so columns 30 to 39 of 40.
  // Upwards it covers 0 to 0.5, which is rows 10 to 19. The other two pixels lie just left of it
  // and just below it.
  EXPECT_EQ(picture.At(31, 18)[0], 255);
  EXPECT_NE(picture.At(28, 18)[0], 255);
  EXPECT_NE(picture.At(31, 21)[0], 255);
}

}  // namespace
}  // namespace Engine
