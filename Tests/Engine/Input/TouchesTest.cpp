/*
 * Checks how presses, moves and releases that arrive at any moment become one phase per finger and
 * frame. The tests feed events between frames, then let BeginFrame take them in and read the
 * result from Current.
 */
#include "Engine/Input/Touches.h"

#include <gmock/gmock.h>

namespace Engine {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

std::vector<TouchPhase> NextPhases(Touches& touches) {
  touches.BeginFrame();
  std::vector<TouchPhase> phases;
  for (const Touch& touch : touches.Current()) phases.push_back(touch.Phase);
  return phases;
}

TEST(TouchesTest, ShowEveryPhaseForAFrameHoweverFastTheFingerIs) {
  Touches touches;
  touches.Press(0, {10, 10});
  touches.Release(0, {12, 10});
  // The same finger has three events before the first frame. They are shown one per frame, Began,
  // Ended, Began, and the position stays at that of the phase shown.
  touches.Press(0, {90, 90});
  EXPECT_THAT(NextPhases(touches), ElementsAre(TouchPhase::Began));
  EXPECT_EQ(touches.Current()[0].Position, glm::vec2(10, 10));
  EXPECT_THAT(NextPhases(touches), ElementsAre(TouchPhase::Ended));
  EXPECT_THAT(NextPhases(touches), ElementsAre(TouchPhase::Began));
  EXPECT_EQ(touches.Current()[0].Position, glm::vec2(90, 90));
  EXPECT_THAT(NextPhases(touches), ElementsAre(TouchPhase::Stationary));
  touches.Move(0, {80, 90});
  // Moves between two frames merge into one Moved at the last position, 70.
  touches.Move(0, {70, 90});
  EXPECT_THAT(NextPhases(touches), ElementsAre(TouchPhase::Moved));
  EXPECT_EQ(touches.Current()[0].Position, glm::vec2(70, 90));
}

TEST(TouchesTest, EndAsCancelledWhenTheGameIsLeft) {
  Touches touches;
  touches.Press(1, {0, 0});
  touches.Press(2, {5, 5});
  touches.BeginFrame();
  // This release has not been shown when CancelAll comes, so finger 2 ends as Cancelled too, not
  // as Ended.
  touches.Release(2, {5, 5});
  touches.CancelAll();
  EXPECT_THAT(NextPhases(touches), ElementsAre(TouchPhase::Cancelled, TouchPhase::Cancelled));
  // Finger 1 is already over, so a late move does not bring it back.
  touches.Move(1, {3, 3});
  EXPECT_THAT(NextPhases(touches), IsEmpty());
}

}  // namespace
}  // namespace Engine
