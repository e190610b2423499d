#include "Engine/Text/Format.h"

#include <gtest/gtest.h>

#include "Engine/Core/Log.h"

namespace Engine {
namespace {

DESCRIBED_ENUM(Fruit, Apple, Pear);

TEST(Format, WritesValuesAsTheirPatternsSay) {
  const struct {
    TextArgument Value;
    std::string Pattern, Expected;
  } cases[] = {
      {"{1}", "", "{1}"},
      {true, "", "True"},
      {Fruit::Pear, "", "Pear"},
      {100000.0f, "", "100000"},
      {0.1f, "", "0.1"},
      {0.0f, "", "0"},
      {1e-7, "", "0.0000001"},
      {-12, "", "-12"},
      {5, "00", "05"},
      {-5, "00", "-05"},
      {123, "00", "123"},
      {0, "00", "00"},
      {12.5, "F0", "13"},
      {-12.5, "F0", "-13"},
      {99.5f, "F0", "100"},
      {-0.4, "F0", "0"},
      {25, "+#", "+25"},
      {-3, "+#;-#", "-3"},
      {0, "+#", "+"},
      {0.4f, "+#;-#", "+"},
      {0.2f * 100 / 16, "0.##", "1.25"},
      {0.625, "0.##", "0.63"},
      {5, "0.##", "5"},
      {1.5, "+0.#;-0.#", "+1.5"},
      {2.04, "+0.#;-0.#", "+2"},
      {0, "+0.#;-0.#", "+0"},
      {-0.5, "+0.#;-0.#", "-0.5"},
      {1, "0.0", "1.0"},
      {0.15f, "0.0", "0.2"},
      {9.96, "0.0", "10.0"},
      {2.345f, "0.000", "2.345"},
  };
  for (const auto& [value, pattern, expected] : cases) {
    EXPECT_EQ(FormatValue(value, pattern), expected) << pattern;
  }
  EXPECT_EQ(FormatValue(1.5, "0.0", ","), "1,5");
}

TEST(Format, KeepsWhatItCannotFillAndSaysSo) {
  std::vector<std::string> lines;
  const Subscription log = Log::Listen([&](const LogEntry& entry) { lines.push_back(entry.Text); });
  const std::vector<TextArgument> arguments = {7, "seven"};
  EXPECT_EQ(FormatText("{0:00}: {1}, {2} {0:x} {} {", arguments), "07: seven, {2} {0:x} {} {");
  EXPECT_EQ(lines.size(), 3);
}

}  // namespace
}  // namespace Engine
