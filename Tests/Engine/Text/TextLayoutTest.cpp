#include "Engine/Text/TextLayout.h"

#include <gtest/gtest.h>

#include "Engine/Text/Font.h"
#include "Engine/Text/TextTags.h"

namespace Engine {
namespace {

const std::shared_ptr<const Font>& MainFont() {
  static const std::shared_ptr<const Font> font = std::make_shared<Font>(
      FontConfig{{"comfortaa/Comfortaa-Bold.ttf", "dejavu/DejaVuSans-Bold.ttf"}, 0.04f, 0.04f}, "");
  return font;
}

TextLayout MakeLayout(const std::string& text, glm::vec2 box, const TextFormat& format = {}) {
  TextLayout layout;
  layout.SetFont(MainFont());
  layout.SetText(text);
  layout.SetFormat(format);
  layout.SetBox(box);
  return layout;
}

float WidthOf(const std::string& text) {
  return MakeLayout(text, {}).PreferredWidth();
}

TEST(TextLayout, BreaksLinesWhereAReaderWould) {
  const float width = WidthOf("one two");
  const struct {
    std::string Text;
    int Lines;
  } cases[] = {
      {"", 0},
      {"one two", 1},
      {"one two ", 1},
      {"one two three", 2},
      {"one\ntwo", 2},
      {"one\n\ntwo", 3},
      {"one <nobr>two one</nobr> two", 3},
      {"one<color=FF0000> two</color>", 1},
      {"one two <color=FF0000>three</color>", 2},
      {"oneandtwoandthree", 1},
  };
  for (const auto& [text, lines] : cases) {
    EXPECT_EQ(MakeLayout(text, {width, 100}).LineCount(), lines) << text;
  }
  EXPECT_EQ(MakeLayout("one two three", {width, 100}, {.Wraps = false}).LineCount(), 1);
}

TEST(TextLayout, PutsLinesWhereTheFormatSays) {
  const glm::vec2 box(1000, 500);
  const TextFormat corner = {.Horizontal = HorizontalAlignment::Left, .Vertical = VerticalAlignment::Top};
  const TextFormat opposite = {.Horizontal = HorizontalAlignment::Right,
                               .Vertical = VerticalAlignment::Bottom};
  const std::vector<PlacedGlyph> first = MakeLayout("ab", box, corner).Glyphs();
  const std::vector<PlacedGlyph> middle = MakeLayout("ab", box).Glyphs();
  const std::vector<PlacedGlyph> last = MakeLayout("ab", box, opposite).Glyphs();
  ASSERT_EQ(middle.size(), 2);
  EXPECT_GT(first[1].Position.x, first[0].Position.x);
  EXPECT_NEAR(first[0].Position.x + last[0].Position.x, 2 * middle[0].Position.x, 0.01f);
  EXPECT_NEAR(last[0].Position.x - first[0].Position.x, box.x - WidthOf("ab"), 0.01f);
  EXPECT_NEAR(first[0].Position.y - last[0].Position.y, box.y - MakeLayout("ab", box).PreferredHeight(box.x),
              0.01f);
}

TEST(TextLayout, ShrinksToItsBoxButNotBelowTheSmallestSize) {
  const glm::vec2 box(WidthOf("Einstellungen") * 0.8f, 40);
  const TextLayout fitting = MakeLayout("Einstellungen", box, {.SmallestSize = 10});
  EXPECT_LT(fitting.DrawnSize(), 32);
  EXPECT_GT(fitting.DrawnSize(), 32 * 0.7f);
  EXPECT_EQ(MakeLayout("Einstellungen", box, {.SmallestSize = 30}).DrawnSize(), 30);
}

TEST(TextLayout, KeepsClocksFromTrembling) {
  const TextFormat clock = {.HasEvenDigits = true};
  EXPECT_NE(WidthOf("11:11"), WidthOf("20:00"));
  EXPECT_FLOAT_EQ(MakeLayout("11:11", {}, clock).PreferredWidth(),
                  MakeLayout("20:00", {}, clock).PreferredWidth());
}

TEST(TextLayout, FollowsEveryChange) {
  TextLayout layout = MakeLayout("one two", {1000, 100});
  EXPECT_EQ(layout.LineCount(), 1);
  layout.SetBox({WidthOf("one"), 100});
  EXPECT_EQ(layout.LineCount(), 2);
  layout.SetText("one");
  EXPECT_EQ(layout.LineCount(), 1);
  const float width = layout.PreferredWidth();
  layout.SetFormat({.Size = 64});
  EXPECT_FLOAT_EQ(layout.PreferredWidth(), 2 * width);
}

TEST(TextTags, ColourStretchesAndLeaveOtherBracketsAlone) {
  const std::vector<TaggedSpan> spans =
      ReadTags("a <b> 1<2 <color=F2603C>x<color=00000080>y</color>z</color></color><color=red>");
  ASSERT_EQ(spans.size(), 5);
  EXPECT_EQ(spans[0].Text, "a <b> 1<2 ");
  EXPECT_EQ(spans[1].TagColor, Color::Hex(0xF2603C));
  EXPECT_EQ(spans[2].TagColor, Color::Hex(0, 128 / 255.0f));
  EXPECT_EQ(spans[3].TagColor, Color::Hex(0xF2603C));
  EXPECT_EQ(spans[4].Text, "</color><color=red>");
  EXPECT_FALSE(spans[4].TagColor);
}

TEST(Font, TakesEachCharacterFromTheFirstFaceThatHasIt) {
  std::vector<ShapedGlyph> glyphs;
  MainFont()->Shape("ä✓e\u0301", glyphs);
  ASSERT_GE(glyphs.size(), 3);
  EXPECT_EQ(glyphs[0].Glyph.Face, 0);
  EXPECT_EQ(glyphs[1].Glyph.Face, 1);
  EXPECT_EQ(glyphs[1].Character, U'✓');
  EXPECT_EQ(glyphs[2].Glyph.Face, 0);
}

TEST(Font, FieldsTellInsideFromOutside) {
  std::vector<ShapedGlyph> glyphs;
  MainFont()->Shape("O ", glyphs);
  const GlyphField field = MainFont()->DrawField(glyphs[0].Glyph);
  ASSERT_GT(field.Width, 0);
  const auto texel = [&](int x, int y) { return field.Texels[y * field.Width + x]; };
  const int reach = static_cast<int>(GlyphField::Reach * GlyphField::TexelsPerEm);
  EXPECT_LT(texel(field.Width / 2, field.Height / 2), 100);
  EXPECT_GT(texel(reach + 2, field.Height / 2), 128);
  EXPECT_LT(texel(0, field.Height / 2), 10);
  EXPECT_EQ(MainFont()->DrawField(glyphs[1].Glyph).Width, 0);
}

}  // namespace
}  // namespace Engine
