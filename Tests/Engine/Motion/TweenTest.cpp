/*
 * These tests build tweens on a real Application, advance it in frames of fixed length and compare
 * the text that callbacks leave behind, or the values that were reached. Say and Run work on one
 * shared text: a callback adds its letter, Run adds a blank after each frame, hands the text out
 * and empties it. A letter's place among the blanks therefore tells both its frame and its order
 * within that frame. Later tests cover kept tweens, callbacks that act on their own tween,
 * destroyed targets and the movements of a transform.
 */
#include "Engine/Motion/Tween.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "Engine/App/Application.h"
#include "Engine/Motion/TransformTweens.h"

namespace Engine {
namespace {

// Frames of 0.1 s. Callbacks write one letter each into a text, frames a blank.
class TweenTest : public testing::Test {
 protected:
  class Dial final : public Component {
   public:
    float Value = 0;
  };

  // Linear easing makes the expected values plain shares of the time: Turn(4, 0.2) started at 0
  // shows 2 after one frame and 4 after two. The start is where the dial stands, so tests that
  // build several tweens set it back to 0 first.
  ValueTween<float> Turn(float to, double seconds) {
    const ValueTween<float> tween = Animate(
        _dial, &Dial::Value, [](Dial& dial, float value) { dial.Value = value; }, to, seconds);
    tween.Ease(Ease::Linear);
    return tween;
  }
  // Keeps the bare pointer, so what must outlive the tween; string literals do.
  std::function<void()> Say(const char* what) {
    return [this, what] { _said += what; };
  }
  std::string Run(int frames) {
    for (int i = 0; i < frames; ++i) {
      _application.RunFrame(0.1);
      _said += ' ';
    }
    // Hands the text out and leaves it empty, so each call returns only what was said since the
    // last one, including what was said before its first frame.
    return std::exchange(_said, "");
  }

  Application _application;
  // The references are filled from _application and from each other, so these members must stay in
  // this order.
  SceneObject& _object = _application.GetScene().Root().AddChild("Object");
  Dial& _dial = _object.Add<Dial>();
  std::string _said;
};

// The first turn and the joined wait begin at 0, the second turn at 0.2. Frame one covers a at 0
// and e at 0.1. Frame two covers c at 0.15, then b and d at 0.2, although c is built after b.
// Frame three covers f at 0.25, then g and h at the end.
TEST_F(TweenTest, StepsRunInOrderOfTimeHoweverLongTheFrame) {
  const auto build = [&] {
    _dial.Value = 0;
    return Sequence()
        .Append(Turn(1, 0.2).OnStarted(Say("a")).OnCompleted(Say("b")))
        .Join(Sequence().Wait(0.15).OnCompleted(Say("c")))
        .Append(Turn(3, 0.1).OnStarted(Say("d")))
        .Insert(0.1, Say("e"))
        .Insert(0.25, Say("f"))
        .OnCompleted(Say("g"))
        .OnKilled(Say("h"));
  };
  build();
  EXPECT_EQ(Run(2), "ae cbd ");
  EXPECT_FLOAT_EQ(_dial.Value, 1);
  EXPECT_EQ(Run(2), "fgh  ");
  EXPECT_FLOAT_EQ(_dial.Value, 3);

  // Completing runs the same steps in the same order as the frames did. With Skip the value still
  // arrives at 3 but only the kill is told, and a plain Kill leaves the dial at 0.
  build().Complete();
  EXPECT_EQ(Run(1), "aecbdfgh ");
  EXPECT_FLOAT_EQ(_dial.Value, 3);

  build().Complete(Tween::Callbacks::Skip);
  EXPECT_EQ(Run(1), "h ");
  EXPECT_FLOAT_EQ(_dial.Value, 3);

  build().Kill();
  EXPECT_EQ(Run(1), "h ");
  EXPECT_FLOAT_EQ(_dial.Value, 0);
}

// Even a tween without length waits for a frame, so a callback attached after its making is not
// too late.
TEST_F(TweenTest, NothingCompletesInsideTheCallThatMakesIt) {
  Turn(1, 0).OnCompleted(Say("tween")).Play();
  Sequence().OnCompleted(Say("empty"));
  EXPECT_EQ(_said, "");
  EXPECT_EQ(Run(2), "tweenempty  ");
}

TEST_F(TweenTest, LoopsAndDelays) {
  struct Case {
    const char* Name;
    std::function<Tween()> Build;
    std::vector<float> Expected;
  };
  const auto in = [&](auto step) { return Sequence().Append(step); };
  // Where a loop ends exactly on a frame, a restarting tween already shows the start of its next
  // loop: 4 in 0.2 s gives 2, 0, 2 and stays at 4 only after the last loop. The delayed sequence
  // has loops of 0.3 s, so its third frame shows 0 again. InQuad bends the whole sequence: a
  // quarter of the time gives 0.25 * 0.25 * 4 = 0.25.
  const Case cases[] = {
      {"restart", [&] { return Turn(4, 0.2).Loops(2); }, {2, 0, 2, 4}},
      {"there and back", [&] { return Turn(4, 0.2).Loops(2, LoopMode::BackAndForth); }, {2, 4, 2, 0}},
      {"adding up", [&] { return Turn(4, 0.2).Loops(-1, LoopMode::AddUp); }, {2, 4, 6, 8}},
      {"a tween waits once", [&] { return Turn(2, 0.1).Delay(0.1).Loops(2); }, {0, 0, 2, 2}},
      {"a sequence waits in every loop",
       [&] { return in(Turn(2, 0.2)).Delay(0.1).Loops(-1); },
       {0, 1, 0, 0, 1, 0}},
      {"sequence there and back",
       [&] { return in(Turn(4, 0.2)).Loops(-1, LoopMode::BackAndForth); },
       {2, 4, 2, 0, 2}},
      {"its own ease bends a sequence",
       [&] { return in(Turn(4, 0.4)).Ease(Ease::InQuad); },
       {.25, 1, 2.25, 4}},
      {"a delay below zero", [&] { return Turn(1, 0.1).Delay(-5); }, {1}},
      {"a start value counts at once", [&] { return Turn(1, 0.1).From(7).Delay(0.1); }, {7, 1}},
  };
  for (const Case& test : cases) {
    _dial.Value = 0;
    const Tween tween = test.Build();
    std::vector<float> seen;
    for (size_t i = 0; i < test.Expected.size(); ++i) {
      Run(1);
      seen.push_back(_dial.Value);
    }
    EXPECT_THAT(seen, testing::Pointwise(testing::FloatNear(1e-4f), test.Expected)) << test.Name;
    // The endless cases would otherwise go on turning the dial during the next one.
    tween.Kill();
  }
}

// A loop without length runs once per frame. Complete finds no end to go to and leaves it alive,
// while CompleteAndKill does end it.
TEST_F(TweenTest, AnEndlessLoopOfNoLengthDoesNotHangTheFrame) {
  const Tween loop = Sequence().Append(Say("x")).Loops(-1).OnKilled(Say("k"));
  EXPECT_EQ(Run(3), "x x x ");
  loop.Complete();
  EXPECT_TRUE(loop.IsAlive());
  loop.CompleteAndKill();
  EXPECT_EQ(Run(1), "k ");
}

// A blank is a frame of 0.1 s.
TEST_F(TweenTest, TimingsThatTheGameRestsOn) {
  struct Case {
    const char* Name;
    std::function<Tween()> Build;
    const char* Expected;
  };
  // Says its name after the delay and a bar 0.2 s later, when the inserted turn ends.
  const auto block = [&](double delay, const char* name) {
    return Sequence().Wait(delay).Append(Say(name)).Insert(delay, Turn(1, 0.2)).OnCompleted(Say("|"));
  };
  // In the first case the outer delay of 0.2 moves everything: a comes at 0.2, b at 0.3 and c at
  // 0.4, where the bar of a also falls, hence "|c" in frame four. The repeated sound comes at 0,
  // 0.3 and 0.6, which are frames one, three and six.
  const Case cases[] = {
      {"blocks that rise one after the other, behind a delay",
       [&] {
         const Tween blocks = Sequence().Insert(0, block(0, "a")).Insert(0, block(0.1, "b"));
         return Sequence().Delay(0.2).Append(blocks.Insert(0, block(0.2, "c"))).OnCompleted(Say("end"));
       },
       " a b |c | |end   "},
      {"two that end together",
       [&] {
         // Both end at 0.5, and b is told first although it is inserted last; its tween begins at
         // 0.1, the other at 0.3.
         return Sequence()
             .Append(Turn(1, 0.5))
             .Insert(0.5 - 0.2, Turn(1, 0.2).OnCompleted(Say("a")))
             .Insert(0.5 - 0.4, Turn(1, 0.4).OnCompleted(Say("b")));
       },
       "    ba    "},
      {"a sound that is played again and again",
       [&] { return Sequence().Wait(0.3).Insert(0, Say("play")).Loops(-1); }, "play  play   play   "},
      {"an effect that returns after its time",
       [&] { return Sequence().Delay(0.3).OnCompleted(Say("return")); }, "  return      "},
      {"a fade whose end begins the next one",
       [&] {
         // The tween made inside the callback of frame two gets its first time in frame three, so
         // it ends in frame four.
         return Turn(1, 0.2).OnCompleted([&] {
           _said += "dark";
           Turn(0, 0.2).From(1).OnCompleted(Say("bright"));
         });
       },
       " dark  bright     "},
      {"the later callback takes the earlier one's place",
       [&] { return Turn(1, 0.1).OnCompleted(Say("old")).OnCompleted(Say("new")); }, "new        "},
  };
  for (const Case& test : cases) {
    const Tween tween = test.Build();
    EXPECT_EQ(Run(8), test.Expected) << test.Name;
    tween.Kill();
    _said = "";
  }
}

TEST_F(TweenTest, KeptOnesPlayThereAndBackFromWhereTheyStand) {
  const Tween grow =
      Sequence().Append(Turn(4, 0.4)).Keep().OnCompleted(Say("shown")).OnRewound(Say("hidden")).Pause();
  EXPECT_EQ(Run(2), "  ");
  // Already at its start, the tween still says that it is rewound.
  grow.PlayBackwards();
  EXPECT_EQ(Run(2), "hidden  ");
  grow.Play();
  Run(2);
  grow.PlayBackwards();
  EXPECT_EQ(Run(1), " ");
  // Two frames forward reach 2 of 4, one frame back leaves 1.
  EXPECT_FLOAT_EQ(_dial.Value, 1);
  EXPECT_EQ(Run(2), "hidden  ");
  grow.Play();
  EXPECT_EQ(Run(5), "   shown  ");
  EXPECT_TRUE(grow.IsAtEnd());
  // At the end already, so completing again says nothing.
  grow.Complete();
  EXPECT_EQ(Run(1), " ");
}

// An object that is hit while it still shakes: the shake is completed and begins anew within one frame, and
// what its end starts runs on its own.
TEST_F(TweenTest, CompletedAndRestartedWithinOneFrame) {
  int effects = 0, mostEffects = 0, hasCalmedDown = 0;
  const Tween shake =
      Sequence()
          .Append([&] { mostEffects = std::max(mostEffects, ++effects); })
          .Append(Turn(1, 0.2).OnCompleted([&] { Turn(0, 0.2).OnCompleted([&] { ++hasCalmedDown; }); }))
          .Insert(0.5, [&] { --effects; })
          .Keep()
          .Restart();
  for (int hit = 0; hit < 3; ++hit) {
    Run(1);
    for (int atOnce = 0; atOnce < 2; ++atOnce) {
      shake.Complete();
      shake.Restart();
    }
  }
  // Restart alone does not run the first step; that waits for a frame or for Complete, so nothing
  // is counted yet.
  EXPECT_EQ(effects, 0);
  Run(8);
  EXPECT_EQ(effects, 0);
  EXPECT_EQ(mostEffects, 1);
  // Three hits with two completions each make six, and the last restart runs to its end by itself.
  EXPECT_EQ(hasCalmedDown, 7);
  EXPECT_FLOAT_EQ(_dial.Value, 0);
}

TEST_F(TweenTest, CallbacksMayDoAnythingToTheirTween) {
  struct Case {
    const char* Name;
    std::function<void(Tween)> Act;
    const char* Expected;
  };
  // The steps lie at 0.05 and 0.15. After a throw the frame ends normally and the next one goes on
  // with b, c and k. Destroying the object must stay the last case, as the others tie their tween
  // to it.
  const Case cases[] = {
      {"kill", [](Tween tween) { tween.Kill(); }, "ak   "},
      {"complete", [](Tween tween) { tween.Complete(); }, "abck   "},
      {"pause", [](Tween tween) { tween.Pause(); }, "a   "},
      {"throw", [](Tween) { throw std::runtime_error("broken"); }, "a bck  "},
      {"destroy the object", [&](Tween) { _object.DestroyNow(); }, "ak   "},
  };
  for (const Case& test : cases) {
    Tween tween = Sequence().Append(Turn(1, 0.05)).TiedTo(_object).OnCompleted(Say("c")).OnKilled(Say("k"));
    // Captures the handle by reference, which holds because the tween is killed before the loop's
    // turn ends.
    tween.Append([&] {
      _said += "a";
      // Acts on the first letter only, so a callback that ran twice would show as a second a
      // instead of acting again.
      if (_said.size() == 1) test.Act(tween);
    });
    tween.Wait(0.1).Append(Say("b"));
    EXPECT_EQ(Run(3), test.Expected) << test.Name;
    tween.Kill();
    // The paused tween is still alive until the Kill above, and its k must not open the next
    // case's text.
    _said = "";
  }
}

TEST_F(TweenTest, EndsWithWhatItBelongsTo) {
  SceneObject& other = _application.GetScene().Root().AddChild("Other");
  // Tied tweens end inside DestroyNow, while the object still has its components. The tweens that
  // merely lose their target end in the next frame.
  Turn(1, 1).TiedTo(_object).OnKilled([this] { _said += _object.Find<Dial>() ? "tied " : "too late "; });
  MoveTo(_object, {1, 0, 0}, 1).OnCompleted(Say("never")).OnKilled(Say("target "));
  // One target is left, so this sequence goes on and completes; the endless one below has none
  // left and is killed.
  Sequence()
      .Append(MoveTo(_object, {1, 0, 0}, 0.1))
      .Join(MoveTo(other, {1, 0, 0}, 0.1))
      .OnCompleted(Say("other "));
  Sequence().Append(MoveTo(_object, {1, 0, 0}, 0.1)).Loops(-1).OnKilled(Say("all "));
  EXPECT_TRUE(HasTweens(_object));
  _object.DestroyNow();
  EXPECT_EQ(_said, "tied ");
  EXPECT_EQ(Run(2), "tied target other all   ");
  EXPECT_FLOAT_EQ(other.GetTransform().Position().x, 1);
}

TEST_F(TweenTest, TransformsGetWhereTheyShould) {
  SceneObject& hero = _application.GetScene().Root().AddChild("Hero");
  Transform& place = _object.GetTransform();
  MoveOnto(_object, hero, 0.3);
  // The goal is read anew in each frame: the move ends in frame three with the hero at 3 and does
  // not follow to 4.
  for (float x = 1; x < 5; ++x) {
    hero.GetTransform().SetPosition({x, 0, 0});
    Run(1);
  }
  EXPECT_FLOAT_EQ(place.Position().x, 3);

  place.SetPosition({0, 0, 0});
  MoveThrough(_object, {1, 2, 0}, {2, 0, 0}, 0.2).Ease(Ease::Linear);
  Run(1);
  EXPECT_NEAR(glm::distance(place.Position(), {1, 2, 0}), 0, 1e-3);
  Run(1);
  EXPECT_NEAR(glm::distance(place.Position(), {2, 0, 0}), 0, 1e-3);

  place.SetLocalAngles({0, 350, 0});
  TurnLocalTo(_object, AnglesToRotation({0, 10, 0}), 0.2).Ease(Ease::Linear);
  Run(1);
  // The short way from 350 to 10 leads through 0, which may read as 360 as well; the remainder
  // accepts both.
  EXPECT_NEAR(std::remainder(place.LocalAngles().y, 360), 0, 1e-2);
  Run(1);
  SpinLocalTo(_object, {0, -350, 0}, 0.2).Ease(Ease::Linear);
  Run(1);
  // Spinning takes the angles as they are given: from 10 to -350 is a whole turn, and half of it
  // ends at -170, which reads as 190.
  EXPECT_NEAR(place.LocalAngles().y, 190, 1e-2);
  Run(1);

  place.SetPosition({0, 5, 0});
  LookAt(_object, {3, 5, 0}, 0.1);
  Run(1);
  EXPECT_NEAR(glm::distance(place.Forward(), {1, 0, 0}), 0, 1e-4);
  ShakeRotation(_object, {0, 0, 20}, 0.2, 3);
  PunchScale(_object, {0, 0.7f, 0}, 0.2, 2, 0.5f);
  Run(1);
  EXPECT_GT(std::abs(place.LocalScale().y - 1), 0.1);
  Run(1);
  // Shake and punch must leave rotation and scale as they found them.
  EXPECT_NEAR(glm::distance(place.Forward(), {1, 0, 0}), 0, 1e-4);
  EXPECT_FLOAT_EQ(place.LocalScale().y, 1);
}

}  // namespace
}  // namespace Engine
