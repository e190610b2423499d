/*
 * Small pictures are drawn on the graphics card and read back, and single pixels or counts tell
 * whether the drawing was right. The tests share one order of calls: a target is put to use and
 * cleared, the draw state applied, a shader chosen, and only then is something drawn and read.
 * They cover instances and textures, a target used again after storing, the counting of writes, a
 * growing store of triangles and the message of a broken shader.
 */
#include <gmock/gmock.h>

#include "Engine/Render/Gpu/DrawState.h"
#include "Engine/Render/Gpu/Geometry.h"
#include "Engine/Render/Gpu/RenderTarget.h"
#include "Engine/Render/Gpu/ScreenShader.h"
#include "Engine/Render/Gpu/Shader.h"
#include "Engine/Render/Gpu/WriteCounter.h"
#include "Engine/Render/World/TriangleStore.h"
#include "GraphicsTest.h"

namespace Engine {
namespace {

// Half a unit is a quarter of the screen's width of 2, so a corner of 1 makes a square 4 pixels
// wide on a target of 16.
constexpr std::string_view VertexSource = R"(
layout(location = 0) in vec2 corner;
layout(location = 1) in vec2 place;
out vec2 at;
void main() { at = corner; gl_Position = vec4(place + corner * 0.5, 0.0, 1.0); })";

class GpuTest : public GraphicsTest {};

TEST_F(GpuTest, DrawsInstancesWithATextureWhoseFirstRowIsTheTop) {
  Picture stripes({1, 2});
  // Two pixels, red above blue.
  stripes.Pixels = {255, 0, 0, 255, 0, 0, 255, 255};
  const Texture texture(stripes, Filter::Nearest);
  const Shader shader("test", VertexSource, R"(
uniform sampler2D image;
in vec2 at;
out vec4 color;
void main() { color = texture(image, vec2(at.x, 1.0 - at.y)); })");

  // In this order the first triangle runs clockwise, and it has to show although back faces are
  // hidden.
  const std::array<glm::vec2, 4> corners{{{0, 0}, {0, 1}, {1, 0}, {1, 1}}};
  const std::array<glm::vec2, 2> places{{{-1, -1}, {0.5, 0.5}}};
  GpuBuffer cornerBuffer;
  cornerBuffer.Write(corners);
  GpuBuffer placeBuffer;
  placeBuffer.Write(places);
  Geometry geometry;
  geometry.SetVertices(cornerBuffer, {sizeof(glm::vec2), {{0, 2, 0}}});
  // The final true makes the place advance once per instance instead of once per corner.
  geometry.SetVertices(placeBuffer, {sizeof(glm::vec2), {{1, 2, 0}}, true});

  const RenderTarget target({16, 16}, {});
  target.Use();
  RenderTarget::Clear(Color(0, 1, 0));
  DrawState{.TestsDepth = true, .HidesBackFaces = true}.Apply();
  shader.Use();
  shader.Set("image", 0);
  texture.Bind(0);
  geometry.DrawInstances(2, 4, 0, Primitive::TriangleStrip);
  EXPECT_TRUE(CheckGraphics("drawing two squares"));

  const Picture picture = target.Read();
  // The first square covers columns 0 to 3 and rows 12 to 15 of the picture, whose row 0 is the
  // top. Row 12 is therefore its red upper edge and row 15 its blue lower one.
  EXPECT_EQ(picture.At(0, 12)[0], 255) << "the lower square begins with the picture's first row";
  EXPECT_EQ(picture.At(0, 15)[2], 255);
  EXPECT_EQ(picture.At(14, 1)[0], 255) << "the upper square lies on the right";
  EXPECT_EQ(picture.At(8, 8)[1], 255);
}

TEST_F(GpuTest, GoesOnWithAStoredPicture) {
  const ScreenShader green("green", "out vec4 color; void main() { color = vec4(0.0, 1.0, 0.0, 1.0); }");
  const RenderTarget target({16, 16}, {.Samples = 4});
  target.Use();
  RenderTarget::Clear(Color(1, 0, 0));
  target.Store();
  EXPECT_EQ(target.Read().At(12, 8)[0], 255);

  // The second use must continue on the stored red. Clipping limits the green to columns 8 to 15,
  // so column 4 shows whether the old picture survived.
  target.Use();
  DrawState{}.Apply();
  ClipTo({8, 0}, {8, 16});
  green.Use();
  green.Draw();
  EndClip();
  target.Finish();
  const Picture picture = target.Read();
  EXPECT_EQ(picture.At(4, 8)[0], 255);
  EXPECT_EQ(picture.At(12, 8)[1], 255);
}

TEST_F(GpuTest, CountsHowOftenPixelsAreWritten) {
  const Shader shader("test", VertexSource, "out vec4 color; void main() { color = vec4(1.0); }");
  GpuBuffer corners;
  // Corners of 4 span the whole screen of 2 units, as the shader halves them. Two instances cover
  // everything and the third only the right half: 2 + 0.5 = 2.5.
  corners.Write(std::array<glm::vec2, 4>{{{0, 0}, {0, 4}, {4, 0}, {4, 4}}});
  GpuBuffer places;
  places.Write(std::array<glm::vec2, 3>{{{-1, -1}, {-1, -1}, {0, -1}}});
  Geometry geometry;
  geometry.SetVertices(corners, {sizeof(glm::vec2), {{0, 2, 0}}});
  geometry.SetVertices(places, {sizeof(glm::vec2), {{1, 2, 0}}, true});

  const RenderTarget target({16, 16}, {.CountsWrites = true});
  target.Use();
  RenderTarget::Clear(Color());
  DrawState{}.Apply();
  shader.Use();
  geometry.DrawInstances(3, 4, 0, Primitive::TriangleStrip);
  EXPECT_FLOAT_EQ(WriteCounter().Count(target), 2.5f) << "twice everywhere, and once on the right half";
}

TEST_F(GpuTest, StoresTrianglesAndKeepsThemWhenItGrows) {
  // Shows a corner's first word as its shade.
  const ScreenShader shader("words", R"(
uniform highp usampler2D picture;
uniform vec2 place;
out vec4 color;
void main() { color = vec4(float(texelFetch(picture, ivec2(place), 0).x) / 255.0); })");
  const RenderTarget target({1, 1}, {});
  TriangleStore store(1);
  // Draws the first word of a piece into a target of one pixel and reads it back. The words in
  // this test stay below 256, as they pass through a color channel of 8 bits.
  const auto read = [&](size_t piece) {
    target.Use();
    DrawState{}.Apply();
    shader.Use();
    shader.Set("place", glm::vec2(TriangleStore::PlaceOf(piece)));
    shader.Draw(store.GetTexture());
    return static_cast<int>(target.Read().Pixels[0]);
  };
  // Leaves out three corners, so the last piece is not full and the store must still count it as a
  // whole one.
  const auto add = [&](size_t pieces, uint32_t word) {
    return store.Add(std::vector<TriangleStore::Corner>(pieces * TriangleStore::PieceSize - 3, {word}));
  };

  // The pieces lie one after the other: 20 from 0, 70 from 20, so the 300 begin at 90 and end at
  // 389. The store starts with a size of 1 and has to grow, and the earlier words must still be
  // there afterwards.
  EXPECT_EQ(add(20, 50), 0);
  EXPECT_EQ(add(70, 90), 20) << "goes on over three rows";
  store.Remove(0, 10);
  EXPECT_EQ(add(10, 70), 0) << "takes the room of what has gone";
  EXPECT_EQ(add(300, 110), 90);
  const std::vector<int> words{read(0), read(10), read(20), read(89), read(90), read(389)};
  EXPECT_THAT(words, testing::ElementsAre(70, 50, 90, 90, 110, 110));
}

TEST_F(GpuTest, NamesTheShaderThatDoesNotCompile) {
  const Shader shader("broken water", VertexSource, "void main() { nonsense; }");
  try {
    // Compiling waits until the first use, so the error comes from here and not from the
    // constructor above.
    shader.Use();
    FAIL() << "it compiled";
  } catch (const std::runtime_error& error) {
    EXPECT_THAT(error.what(), testing::HasSubstr("The shader broken water does not compile"));
    EXPECT_THAT(error.what(), testing::HasSubstr("nonsense"));
  }
}

}  // namespace
}  // namespace Engine
