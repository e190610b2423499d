#include <gtest/gtest.h>

#include "Engine/Core/Clock.h"
#include "Engine/Core/Log.h"
#include "Engine/Core/Random.h"
#include "Engine/Core/Signal.h"

namespace Engine {
namespace {

TEST(Signals, AFaultOfOneSubscriberLeavesTheOthers) {
  std::vector<std::string> lines;
  const Subscription log = Log::Listen([&](const LogEntry& entry) { lines.push_back(entry.Text); });
  Signal<int> signal("Ages");
  int sum = 0;
  const Subscription first = signal.Subscribe([](int) { throw std::runtime_error("broken"); });
  const Subscription second = signal.Subscribe([&](int value) { sum += value; });
  signal.Publish(5);
  EXPECT_EQ(sum, 5);
  EXPECT_EQ(lines, std::vector<std::string>{"[Ages] broken"});
}

TEST(Signals, EndingCountsFromTheNextValueButNeverOutlivesTheScope) {
  Signal<> signal;
  int ended = 0, gone = 0;
  Subscription later, scoped;
  const Subscription first = signal.Subscribe([&] {
    later.End();
    scoped = {};
  });
  later = signal.Subscribe([&] { ++ended; });
  scoped = signal.Subscribe([&] { ++gone; });
  signal.Publish();
  signal.Publish();
  EXPECT_EQ(ended, 1);
  EXPECT_EQ(gone, 0);
}

TEST(Properties, ASubscriberMayLeaveInItsFirstCall) {
  Property<int> property(3);
  std::vector<int> seen;
  Subscription subscription;
  property.Subscribe(subscription, [&](int value) {
    seen.push_back(value);
    subscription.End();
  });
  property.Set(4);
  EXPECT_EQ(seen, std::vector<int>{3});
}

TEST(TimeSpans, AreWrittenAsIntervals) {
  const struct {
    double Seconds;
    std::string Text;
  } cases[] = {{0, "00:00:00"}, {93784, "1.02:03:04"}, {86399, "23:59:59"}, {-5, "-00:00:05"}};
  TimeSpan read;
  for (const auto& [seconds, text] : cases) {
    EXPECT_EQ(ToIntervalText(TimeSpan::FromSeconds(seconds)), text);
    ASSERT_TRUE(ParseIntervalText(text, read)) << text;
    EXPECT_EQ(read.Seconds(), seconds);
  }
  for (const char* const text : {"", "1", "1.", "00:00", "24:00:00", "00:00:00x", ".00:00:00"}) {
    EXPECT_FALSE(ParseIntervalText(text, read)) << text;
  }
}

TEST(Dates, KeepEveryTickAndNeverOverflow) {
  DateTime time;
  ASSERT_TRUE(ParseIsoText("2025-03-07T14:05:09.1234567Z", time));
  EXPECT_EQ(ToIsoText(time), "2025-03-07T14:05:09.1234567Z");
  EXPECT_EQ(ToInvariantText(time), "03/07/2025 14:05:09");
  ASSERT_TRUE(ParseIsoText("2025-03-07T16:05+02:00", time));
  EXPECT_EQ(time, DateTime::FromDate(2025, 3, 7, 14, 5));
  EXPECT_FALSE(ParseIsoText("2025-02-30", time));
  EXPECT_EQ(ToInvariantText(DateTime{}), "01/01/0001 00:00:00");
  EXPECT_EQ(ToIsoText(DateTime::Min), "0001-01-01T00:00:00.0000000Z");
  EXPECT_EQ(ToIsoText(DateTime::Max), "9999-12-31T23:59:59.9999999Z");
  EXPECT_EQ(ToIsoText({std::numeric_limits<int64_t>::max()}), ToIsoText(DateTime::Max));
  EXPECT_EQ(ToIsoText({std::numeric_limits<int64_t>::min()}), ToIsoText(DateTime::Min));
  EXPECT_EQ(DateTime::Max.AddDays(1e9), DateTime::Max);
  EXPECT_EQ(DateTime::Min - TimeSpan::FromDays(1), DateTime::Min);
  EXPECT_EQ(DateTime::FromUnixSeconds(0), DateTime::FromDate(1970, 1, 1));
}

TEST(Clocks, CutLongFramesButNotTheTimeOfDay) {
  Clock clock;
  clock.SetUtc(DateTime::FromDate(2025, 6, 1));
  clock.SetZoneOffset(TimeSpan::FromHours(2));
  clock.BeginFrame(60);
  EXPECT_EQ(clock.FrameTime(), Clock::LongestFrame);
  EXPECT_EQ(clock.Now(), DateTime::FromDate(2025, 6, 1, 2, 1));
  EXPECT_EQ(clock.ToLocal(DateTime{}), DateTime{});
}

TEST(Chance, KeepsItsLimits) {
  Random random(7);
  std::vector<int> counts(3);
  for (int i = 0; i < 300; ++i) ++counts.at(random.Range(0, 3));
  EXPECT_GT(*std::min_element(counts.begin(), counts.end()), 50);
  EXPECT_EQ(random.Range(4, 4), 4);
  EXPECT_TRUE(random.Percent(100));
  EXPECT_FALSE(random.Percent(0));
}

}  // namespace
}  // namespace Engine
