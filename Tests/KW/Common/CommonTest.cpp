#include <gmock/gmock.h>

#include "Engine/App/Application.h"
#include "KW/Common/DateTimeUtils.h"
#include "KW/Common/DoubleDictionary.h"
#include "KW/Common/FocusedGameStopwatch.h"
#include "KW/Common/OneOffSubscriptions.h"
#include "KW/Common/ServiceLocator.h"
#include "KW/Common/TextUtils.h"
#include "KW/Common/WeightedList.h"
#include "Tests/TemporaryFolder.h"

namespace KW {
namespace {

using testing::ElementsAre;

TEST(ServiceLocators, FindServicesByClassAndByBase) {
  struct Service {
    virtual ~Service() = default;
  };
  struct Clock : Service {
  } clock, secondClock;
  struct AlarmClock : Clock {
  } alarm;
  ServiceLocator<Service> services;
  services.Register(clock);
  services.Register(secondClock);
  services.Register(alarm);
  EXPECT_THAT(services.GetAll(), ElementsAre(&clock, &alarm));
  EXPECT_EQ(&services.Get<Clock>(), &clock);
  services.Unregister(clock);
  EXPECT_EQ(&services.Get<Clock>(), &alarm);
  // A clock is there: the alarm.
  services.Register(clock);
  EXPECT_THAT(services.GetAll(), ElementsAre(&alarm));
  services.Unregister(alarm);
  EXPECT_THROW(services.Get<AlarmClock>(), std::out_of_range);
}

TEST(DoubleDictionaries, KeepBothSidesTogether) {
  DoubleDictionary<int, std::string> names;
  names.AddItem(1, "a");
  names.AddItem(2, "b");
  EXPECT_THROW(names.AddItem(3, "a"), std::invalid_argument);
  EXPECT_FALSE(names.HasKey(3));
  EXPECT_THROW(names.AddItem(1, "c"), std::invalid_argument);
  EXPECT_FALSE(names.HasValue("c"));
  names.RemoveByValue("a");
  EXPECT_FALSE(names.HasKey(1));
  EXPECT_THROW(names.RemoveByKey(1), std::out_of_range);
  EXPECT_EQ(names.GetKey("b"), 2);

  // The arguments are references into the dictionary itself.
  names.AddItem(3, "c");
  names.RemoveByKey(names.GetKey("b"));
  names.RemoveByValue(names.GetValue(3));
  EXPECT_EQ(names.Count(), 0);
  EXPECT_FALSE(names.HasValue("b") || names.HasValue("c"));
}

TEST(WeightedLists, DrawByWeight) {
  WeightedList<char> letters;
  Engine::Random chance(7);
  EXPECT_EQ(letters.GetRandomItem(chance), nullptr);
  letters.Add(1, 'a');
  letters.Add(0, 'b');
  letters.Add(3, 'c');
  std::map<char, int> drawn;
  for (int i = 0; i < 4000; ++i) ++drawn[*letters.GetRandomItem(chance)];
  EXPECT_FALSE(drawn.contains('b'));
  EXPECT_NEAR(drawn['a'], 1000, 100);
  EXPECT_EQ(*letters.GetMostProbableItem(), 'c');
}

TEST(FocusedGameStopwatches, StandStillWhileThePlayerIsAway) {
  Engine::Application application;
  FocusedGameStopwatch stopwatch(application);
  stopwatch.Start();
  application.RunFrame(0.1);
  application.SetFocused(false);
  application.RunFrame(10);
  application.SetFocused(true);
  application.RunFrame(0.1);
  EXPECT_NEAR(stopwatch.GetFocusedTime(), 0.2, 1e-6);
  stopwatch.Reset();
  application.RunFrame(0.1);
  EXPECT_EQ(stopwatch.GetFocusedTime(), 0);
}

TEST(Stopwatches, CountWhileTheyRun) {
  double now = 100;
  Stopwatch stopwatch([&] { return now; });
  now += 1.5;
  EXPECT_EQ(stopwatch.ToString(), "[Stopwatch elapsed:1.500 lastStep:0.000");
  stopwatch.Stop();
  now += 10;
  stopwatch.Start();
  now += 0.25;
  EXPECT_EQ(stopwatch.ToString(), "[Stopwatch elapsed:1.750 lastStep:0.250");
  stopwatch.Restart();
  now += 2;
  EXPECT_EQ(stopwatch.ElapsedMilliseconds(), 2000);
  stopwatch.Reset();
  EXPECT_FALSE(stopwatch.IsRunning());
  EXPECT_EQ(stopwatch.Elapsed(), Engine::TimeSpan());
}

TEST(DateTimeUtils, TellTimesInNumbersAndTexts) {
  for (const auto& [minutes, text] :
       {std::pair{1.25, "01:15"}, {59.99, "59:59"}, {60, "01:00"}, {90, "01:30"}, {25 * 60 + 5, "01:05"}}) {
    EXPECT_EQ(ToPrettyTime(Engine::TimeSpan::FromMinutes(minutes)), text) << minutes;
  }
  const Engine::DateTime moment = Engine::DateTime::FromDate(2026, 3, 7, 14, 5, 9);
  EXPECT_EQ(GetDateTimeFromSeconds(SerializeToSeconds(moment + Engine::TimeSpan::FromSeconds(0.9))), moment);
  EXPECT_EQ(GetDateTimeFromSeconds(TicksToSeconds(std::nullopt)), std::nullopt);

  Engine::Clock clock;
  clock.BeginFrame(12.3456);
  EXPECT_EQ(RealtimeNFrame(clock), "12.345:1");
}

TEST(OneOffSubscriptions, EndWithTheFirstSignal) {
  Engine::Signal<int> bought;
  Engine::Signal<> closed;
  std::string heard;
  OneOffSubscriptions end;
  const auto offer = [&] {
    end.Add(bought, [&](int price) { heard += std::to_string(price); });
    end.Add(closed);
  };
  offer();
  bought.Publish(5);
  bought.Publish(6);
  offer();
  closed.Publish();
  bought.Publish(7);
  EXPECT_EQ(heard, "5");
}

TEST(TextUtils, SplitAndMeasure) {
  EXPECT_THAT(SplitWithIgnorableRange("a,\"b,c\",d", ",", '"'), ElementsAre("a", "\"b,c\"", "d"));
  EXPECT_THAT(SplitWithIgnorableRange("a::", "::", '"'), ElementsAre("a", ""));
  EXPECT_THAT(SplitWithIgnorableRange("", ",", '"'), ElementsAre());
  EXPECT_EQ(LengthWithoutTags("5 > 4: <b>größer</b>"), 13);
  EXPECT_EQ(FillSpacesUntil("ab", 4), "ab  ");

  const Engine::TemporaryFolder folder;
  folder.Write("list.txt", "a\n\nb\n");
  EXPECT_THAT(GetLinesFromFile(folder.Path() / "list.txt"), ElementsAre("a", "", "b", ""));
  EXPECT_THAT(GetLinesFromFile(folder.Path() / "none.txt"), ElementsAre());
}

}  // namespace
}  // namespace KW
