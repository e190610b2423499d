/*
 * Checks when coroutines started with StartRoutine go on, and what becomes of them when they are
 * stopped, throw or lose their host. Routines say a word together with the number of the current
 * frame, so one string such as "a0 a3 " proves both order and timing. What they hold is followed
 * through the use counts of shared pointers.
 */
#include "Engine/Motion/Routine.h"

#include <gtest/gtest.h>

#include "Engine/App/Application.h"
#include "Engine/Core/Log.h"

namespace Engine {
namespace {

class RoutineTest : public testing::Test {
 protected:
  // Runs whole frames of 0.1 s and notes in which of them something was said.
  void Run(int frames) {
    for (int i = 0; i < frames; ++i) _application.RunFrame(0.1);
  }
  void Say(const std::string& what) {
    _said += fmt::format("{}{} ", what, _application.GetClock().FrameCount());
  }
  std::string Said() { return std::exchange(_said, ""); }

  // Takes its arguments by value, because a coroutine outlives the call that made it and
  // references to temporaries would dangle.
  Routine Wait(RoutineWait wait, std::string name) {
    Say(name);
    co_await wait;
    Say(name);
  }

  Application _application;
  std::string _said;
};

TEST_F(RoutineTest, WaitAsLongAsTheyAreTold) {
  struct Case {
    RoutineWait Wait;
    const char* Expected;
  };
  int polls = 0;
  const Case cases[] = {
      {Frames(1), "a0 a1 "},
      {Frames(4), "a0 a4 "},
      {Seconds(0), "a0 a1 "},
      {Seconds(0.3), "a0 a3 "},
      {Seconds(0.31), "a0 a4 "},
      {Until([] { return true; }), "a0 a1 "},
      {Until([&] { return ++polls == 3; }), "a0 a3 "},
      {EndOfFrame(), "a0 a1 "},
  };
  // Has an application of its own for each case, so frame numbers start at 0. Even a wait that is
  // already over goes on in the next frame, and 0.31 s needs a fourth frame of 0.1 s.
  for (const Case& test : cases) {
    Application application;
    std::string said;
    StartRoutine([&]() -> Routine {
      const auto say = [&] { said += fmt::format("a{} ", application.GetClock().FrameCount()); };
      say();
      co_await test.Wait;
      say();
    });
    for (int i = 0; i < 6; ++i) application.RunFrame(0.1);
    EXPECT_EQ(said, test.Expected);
  }
}

TEST_F(RoutineTest, StartedDuringThePassStepAgainInTheNextFrame) {
  StartRoutine([this]() -> Routine {
    co_await Frames(1);
    Say("outer");
    // Inner speaks at once in frame 1, but its wait starts counting with the next frame: 1 + 4 =
    // 5.
    StartRoutine(Wait(Frames(4), "inner"));
  });
  Run(6);
  EXPECT_EQ(Said(), "outer1 inner1 inner5 ");
}

TEST_F(RoutineTest, GoOnInTheFrameInWhichANestedOneEnds) {
  StartRoutine([this]() -> Routine {
    const Routine nested = Wait(Frames(2), "nested");
    co_await nested;
    Say("parent");
    const Routine started = StartRoutine(Wait(Frames(2), "started"));
    co_await started;
    // Awaiting a routine that has already ended does not cost a frame, so the parent speaks in
    // frame 4.
    co_await started;
    Say("parent");
  });
  Run(6);
  EXPECT_EQ(Said(), "nested0 nested2 parent2 started2 started4 parent4 ");
}

TEST_F(RoutineTest, MayBeStoppedFromInsideThemselves) {
  Routine outer, self;
  const std::shared_ptr<int> held = std::make_shared<int>();
  outer = StartRoutine([&, held]() -> Routine {
    // Gets what it needs as parameters and not as captures: the lambda is a temporary that is gone
    // after this statement, while the coroutine frame keeps its parameters.
    const Routine nested = [](Routine& stopped, std::shared_ptr<int>) -> Routine {
      // Lets StartRoutine return first, so that outer is assigned before it is stopped.
      co_await Frames(1);
      stopped.Stop();
      co_await Frames(1);
      ADD_FAILURE() << "a stopped routine went on";
    }(outer, held);
    co_await nested;
    ADD_FAILURE() << "a stopped routine went on after the one that it waited for";
  });
  EXPECT_GT(held.use_count(), 1);
  Run(1);
  EXPECT_FALSE(outer.IsRunning());
  Run(2);
  // The copies held by the lambda and by both coroutines are gone, though the handle outer is
  // still in scope.
  EXPECT_EQ(held.use_count(), 1);
}

TEST_F(RoutineTest, MayBeStoppedByTheirOwnCondition) {
  Routine outer;
  outer = StartRoutine([&]() -> Routine {
    int polls = 0;
    const Routine nested = [](Routine& stopped, int& count) -> Routine {
      co_await Until([&] {
        stopped.Stop();
        // The counter is a local of the outer routine, which has just been stopped, so its frame
        // must last until this condition returns. The answer is true, yet neither routine may go
        // on.
        return ++count > 0;
      });
      ADD_FAILURE() << "a stopped routine went on";
    }(outer, polls);
    co_await nested;
    ADD_FAILURE() << "a stopped routine went on after the one that it waited for";
  });
  Run(2);
  EXPECT_FALSE(outer.IsRunning());
}

TEST_F(RoutineTest, FreeWhatTheyHoldOnceHoweverTheyEnd) {
  const std::shared_ptr<bool> isOver = std::make_shared<bool>(false);
  const auto wait = [](std::shared_ptr<bool> held) -> Routine {
    const auto condition = [held] { return *held; };
    co_await Until(condition);
  };
  // One is stopped while waiting and the other ends by itself. Both held copies of the pointer, as
  // a parameter and in the condition, and the final count of 1 shows that they were released.
  const Routine stopped = StartRoutine(wait(isOver)), ended = StartRoutine(wait(isOver));
  Run(2);
  stopped.Stop();
  *isOver = true;
  Run(2);
  EXPECT_FALSE(ended.IsRunning());
  EXPECT_EQ(isOver.use_count(), 1);
}

TEST_F(RoutineTest, EndWithTheirHost) {
  SceneObject& panel = _application.GetScene().Root().AddChild("Panel");
  SceneObject& label = panel.AddChild("Label");
  const Routine waiting = StartRoutine(label, Wait(Frames(2), "label"));
  // Hiding a parent ends the routine of its child, and showing it again does not revive it.
  panel.SetActive(false);
  panel.SetActive(true);
  EXPECT_FALSE(waiting.IsRunning());
  StartRoutine(panel, Wait(Frames(2), "panel"));
  panel.SetActive(false);
  // On a hidden host a routine does not even begin, so "hidden" is not said.
  EXPECT_FALSE(StartRoutine(panel, Wait(Frames(2), "hidden")).IsRunning());
  Run(3);
  EXPECT_EQ(Said(), "label0 panel0 ");
}

TEST_F(RoutineTest, PassOnWhatANestedOneThrowsAndEndAlone) {
  std::vector<std::string> lines;
  const Subscription log = Log::Listen([&](const LogEntry& entry) { lines.push_back(entry.Text); });
  const auto fail = []() -> Routine {
    co_await Frames(1);
    throw std::runtime_error("broken");
  };
  // Nobody awaits this one, so its exception goes to the log. The same exception in the nested
  // routine below is caught by its parent and is not logged.
  StartRoutine(fail());
  StartRoutine([]() -> Routine {
    throw std::runtime_error("broken at once");
    // Is not reached, but makes the lambda a coroutine. Without it the exception would leave
    // through the plain call instead of ending a routine.
    co_return;
  });
  StartRoutine([&]() -> Routine {
    const Routine failing = fail();
    try {
      co_await failing;
    } catch (const std::runtime_error&) {
      Say("caught");
    }
    // An exception from the condition ends this routine alone, and "other" still speaks in frame
    // 3.
    co_await Until([]() -> bool { throw std::runtime_error("no answer"); });
  });
  StartRoutine(Wait(Frames(3), "other"));
  Run(4);
  EXPECT_EQ(Said(), "other0 caught1 other3 ");
  EXPECT_EQ(lines, (std::vector<std::string>{"[Routine] broken at once", "[Routine] broken",
                                             "[Routine] no answer"}));
}

}  // namespace
}  // namespace Engine
