/*
 * Asks for many new icons at once and checks that the atlas draws some of them in each frame until
 * none is missing. A frame begins with the palette and the screen size; after that, an icon that
 * is not ready yet is simply not found.
 */
#include "Engine/Render/Ui/IconAtlas.h"

#include <algorithm>

#include "Engine/Assets/Assets.h"
#include "Engine/Render/Palette.h"
#include "Engine/Render/Ui/Sprite.h"
#include "Tests/Engine/Render/GraphicsTest.h"
#include "Tests/ProjectFile.h"

namespace Engine {
namespace {

class IconAtlasTest : public GraphicsTest {
 protected:
  // How many of the icons are there to be seen in the next frame.
  ptrdiff_t CountInFrame(const std::vector<std::shared_ptr<const Sprite>>& sprites) {
    _icons.BeginFrame(_assets.Get<Palette>("Common").Share(), {1080, 1920});
    return std::ranges::count_if(sprites,
                                 [&](const auto& sprite) { return _icons.Find(sprite, 96).has_value(); });
  }

  Assets _assets{ProjectFile("Tests/Engine/Render/content")};
  IconAtlas _icons;
};

TEST_F(IconAtlasTest, SpreadsManyNewIconsOverFrames) {
  std::vector<std::shared_ptr<const Sprite>> sprites;
  // Copies of one sprite under pointers of their own, so that the atlas has forty icons to draw
  // and not a single one.
  for (int i = 0; i < 40; ++i) sprites.push_back(std::make_shared<Sprite>(*_assets.Get<Sprite>("Bag")));

  ptrdiff_t seen = CountInFrame(sprites);
  EXPECT_GT(seen, 0);
  EXPECT_LT(seen, std::ssize(sprites));
  while (seen < std::ssize(sprites)) {
    const ptrdiff_t seenNow = CountInFrame(sprites);
    // Stops the test when a frame brings nothing new; otherwise the loop would never end.
    ASSERT_GT(seenNow, seen);
    seen = seenNow;
  }
}

}  // namespace
}  // namespace Engine
