#include <gtest/gtest.h>

#include <limits>

#include "App/Client/Formatting/TimeShowFormatUtil.h"
#include "App/Client/Formatting/ValueShowFormatUtil.h"
#include "Engine/App/Application.h"
#include "Tests/TemporaryFolder.h"

namespace Varnholt::Client {
namespace {

// The game's own may be worded anew at any time.
struct Units : Engine::TemporaryFolder {
  Units() {
    Write("languages/Locale-en.json", R"({"Position": 0})");
    Write("languages/Locale-de.json", R"({"Position": 1, "DecimalSeparator": ","})");
    Write("texts/en/UI.json", R"({"kilo": "K", "mega": "M", "week_short": "w", "day_short": "d",
                                  "hour_short": "h", "minute_short": "m", "second_short": "s"})");
    Write("texts/de/UI.json", R"({"kilo": "Tsd.", "day_short": "T"})");
  }
};

struct ShowFormats : testing::Test {
  const Units Content;
  Engine::Application Game{{.Content = Content.Path()}};
};

TEST_F(ShowFormats, ShortenAmountsWithoutRoundingUp) {
  struct Case {
    int Value;
    const char *Spaced, *Tight;
  };
  const Case cases[] = {{999, "999", "999"},
                        {1000, "1.0 K", "1.0K"},
                        {1999, "1.9 K", "1.9K"},
                        {999'999, "999.9 K", "999.9K"},
                        {1'000'000, "1.0 M", "1.0M"},
                        {-1500, "-1500", "-1500"},
                        {std::numeric_limits<int>::max(), "2147483647", "2147483647"}};
  for (const Case& c : cases) {
    EXPECT_EQ(ValueShowFormatUtil::FormatValue(c.Value), c.Spaced);
    EXPECT_EQ(ValueShowFormatUtil::FormatValueWithoutSpaces(c.Value), c.Tight);
  }
}

TEST_F(ShowFormats, KeepProgressShort) {
  struct Case {
    int Progress, Goal;
    const char* Text;
  };
  const Case cases[] = {{7, 12, "7/12"},
                        {9999, 20'000, "9999/20K"},
                        {15'832, 20'099, "15.8K/20K"},
                        {999'999, 1'500'000, "999K/1.5M"}};
  for (const Case& c : cases) EXPECT_EQ(ValueShowFormatUtil::FormatProgress(c.Progress, c.Goal), c.Text);
  EXPECT_EQ(ValueShowFormatUtil::FormatCount(100), "100");
  EXPECT_EQ(ValueShowFormatUtil::FormatCount(3999), "3K");
}

TEST_F(ShowFormats, ShowTheLargestPartsOfATime) {
  struct Case {
    float Seconds;
    int MaxParts;
    const char* Text;
  };
  const Case cases[] = {{3725, 2, "1h 02m"},    {59, 2, "59s"},       {0, 2, "00s"},
                        {0.2f, 2, "01s"},       {90'061, 2, "1d 1h"}, {90'061, 4, "1d 1h 01m 01s"},
                        {604'800, 3, "1w 00s"}, {-5, 2, "-05s"},      {60, 0, ""}};
  for (const Case& c : cases) EXPECT_EQ(TimeShowFormatUtil::GetTimeString(c.Seconds, c.MaxParts), c.Text);
}

TEST_F(ShowFormats, SpeakThePlayersLanguage) {
  Game.GetLocalization().Select(1);
  EXPECT_EQ(ValueShowFormatUtil::FormatValue(1500), "1,5 Tsd.");
  EXPECT_EQ(ValueShowFormatUtil::FormatValueWithoutSpaces(1500), "1,5K");
  EXPECT_EQ(TimeShowFormatUtil::GetTimeString(172'800, 1), "2T");
}

}  // namespace
}  // namespace Varnholt::Client
