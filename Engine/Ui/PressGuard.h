#pragma once

#include <glm/vec2.hpp>
#include <string>

namespace Engine {

class Button;

// Sees to it that a weighty button does only what the player saw before he touched it:
//
// 1. It takes a press once the point under the finger has lain on it for half a second, with nothing above
//    it, and a press would have done the same all the time.
// 2. Then it rests for half a second, which each touch meanwhile begins anew: no double tap pays twice.
// 3. It also rests after a touch that comes too early, if the player has just tapped something else at this
//    place: who only taps on does not mean the button.
// 4. A finger that slides on it steers: it presses nothing, and the half second of rule 1 begins anew.
// 5. Of several fingers on weighty buttons, only the last presses.
// 6. Weighty buttons that lie on one another count as one, like a card that buys and the price on it.
class PressGuard {
 public:
  // How long the player must have seen what a press does, in seconds.
  static constexpr double SeenTime = 0.5;

  explicit PressGuard(const Button& button) : _button(button) {}

  // What a press would take and give now, in any words. The same again is no change.
  void SetDeal(std::string deal);
  // The next press must wait for so long, and for half a second after each touch meanwhile.
  void WantRest(double seconds);

  // To be called in each frame, before the touches. True if a finger on the button has begun to slide.
  bool Watch();
  // A finger has come down at this pixel. Tells how much too early that was, in seconds, or 0 if it presses
  // the button.
  double Touch(const glm::vec2& pixel);

 private:
  void BeginAnew();
  // Visits the guards of this button and of all that count as one with it.
  template <class Action>
  void VisitTogether(const Action& action) const;

  const Button& _button;
  std::string _deal;
  bool _couldAct = false;
  // Since when a press would do the same.
  double _sameSince = 0;
  double _restUntil = 0;
};

}  // namespace Engine
