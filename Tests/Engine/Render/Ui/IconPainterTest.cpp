/*
 * Draws a single icon into a small target and compares it with a stored picture. It also checks
 * that model and outline stay clear of the border.
 */
#include "Engine/Render/Ui/IconPainter.h"

#include "Engine/Assets/Assets.h"
#include "Engine/Render/Palette.h"
#include "Engine/Render/Ui/Sprite.h"
#include "Tests/Engine/Render/GraphicsTest.h"
#include "Tests/ProjectFile.h"

namespace Engine {
namespace {

class IconPainterTest : public GraphicsTest {
 protected:
  Assets _assets{ProjectFile("Tests/Engine/Render/content")};
};

TEST_F(IconPainterTest, FitsTheModelAndItsOutlineIntoThePicture) {
  const RenderTarget target({96, 96}, {.Samples = 4});
  IconPainter().Draw(*_assets.Get<Sprite>("Bag"), *_assets.Get<Palette>("Common"), 6, 4, target);
  const Picture icon = target.Read();
  ExpectPicture(icon, "icon");
  for (int i = 0; i < 96; ++i) {
    // The fourth channel is the alpha. None can be negative, so a sum of 0 means that all four
    // border pixels are empty.
    EXPECT_EQ(icon.At(i, 0)[3] + icon.At(i, 95)[3] + icon.At(0, i)[3] + icon.At(95, i)[3], 0) << "at " << i;
  }
}

}  // namespace
}  // namespace Engine
