/*
 * Checks how a palette reads colour expressions and where it looks names up: first among its own
 * colours, then in the common palette behind it.
 */
#include <gtest/gtest.h>

#include "Engine/Render/Palette.h"

#include "Engine/Assets/Assets.h"
#include "Tests/TemporaryFolder.h"

namespace Engine {
namespace {

TEST(Palette, MixesItsColours) {
  const auto common =
      std::make_shared<const Palette>(Palette::Colors{{"white", Color(1, 1, 1)}, {"leaf", Color(1, 0, 0)}});
  const Palette palette({{"leaf", Color(0, 0.5f, 0)}}, common);
  EXPECT_EQ(palette.Mix("leaf"), Color(0, 0.5f, 0)) << "a planet's own colour comes first";
  // Read from left to right: half leaf and half white is (0.5, 0.75, 0.5), and the factor then
  // halves it.
  EXPECT_EQ(palette.Mix("leaf+50%white*.5"), Color(0.25f, 0.375f, 0.25f));
  EXPECT_EQ(palette.Mix("FF000080+50%leaf").g, 0.25f);
  // An unknown name, a colour without its share, a share without its colour, a missing factor, and
  // nothing.
  for (const char* const nonsense : {"leave", "leaf+white", "leaf+10%", "leaf*", ""}) {
    EXPECT_THROW(palette.Mix(nonsense), std::runtime_error) << nonsense;
  }
}

TEST(Palette, HasTheCommonColoursOnEachPlanet) {
  const TemporaryFolder folder;
  folder.Write("palettes/Common.json", R"({"ink": "3B2A4A"})");
  folder.Write("palettes/Moon.json", "{}");
  EXPECT_EQ(Assets(folder.Path()).Get<Palette>("Moon")->Mix("ink"), Color::Hex(0x3B2A4A));
}

}  // namespace
}  // namespace Engine
