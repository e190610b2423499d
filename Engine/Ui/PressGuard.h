#pragma once

#include <glm/vec2.hpp>
#include <string>

namespace Engine {

class Button;

// Sees to it that a weighty button does only what the player saw before he touched it:
//
// 1. For the last half second, the point under the finger has lain on the button, with nothing above it, and
//    a press would have done the same.
// 2. Taps that come too early do no harm: who taps on is heard as soon as he has seen the button for so long.
// 3. Once it was pressed, it wants half a second without a touch, so that no double tap pays twice. The same
//    if the last touch was at this place, but on something else: who only taps on does not mean the button.
// 4. A finger that slides on it steers: it presses nothing, and the half second begins anew.
// 5. While a finger lies on one weighty button, no other finger presses one. What has no slab does not count:
//    the hand that holds the phone may rest beside a question.
// 6. Weighty buttons that lie on one another count as one, like a card that buys and the price on it.
class PressGuard {
 public:
  // How long the player must have seen what a press does, in seconds.
  static constexpr double SeenTime = 0.5;

  explicit PressGuard(const Button& button) : _button(button) {}

  // What a press would take and give now, in any words. The same again is no change.
  void SetDeal(std::string deal);
  // The next press must wait until the button has been left alone for so long.
  void WantRest(double seconds);

  // To be called in each frame, before the touches. True if a finger on the button has begun to slide.
  bool Watch();
  // A finger has come down at this pixel. Tells how much too early that was, in seconds, or 0 if it presses
  // the button.
  double Touch(const glm::vec2& pixel);

 private:
  void BeginAnew();
  // It is touched, which matters only while it wants to be left alone.
  void Disturb();
  // From when on the player knows what a press does, by the game's time, if nothing changes.
  double KnownFrom() const;
  // Visits the guards of this button and of all that count as one with it.
  template <class Action>
  void VisitTogether(const Action& action) const;

  const Button& _button;
  std::string _deal;
  bool _couldAct = false;
  // Since when a press would do the same, and nobody has disturbed the button's rest.
  double _sameSince = 0;
  // How long it still wants to be left alone. 0 once it was.
  double _rest = 0;
};

}  // namespace Engine
