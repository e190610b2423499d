#pragma once

#include <glm/vec2.hpp>
#include <string>

namespace Engine {

class Button;

// Sees to it that a weighty button does only what the player saw before he touched it:
//
// 1. It takes a press once the point under the finger has lain on it for half a second, with nothing above
//    it, and a press would have done the same all the time.
// 2. Who only taps on does not mean the button. If he touches it too early and has just tapped something else
//    at this place, it takes a press 0.9 seconds later: by then he has noticed.
// 3. To press it again, a finger must come 0.4 seconds after the last one: neither a double tap pays twice,
//    nor a finger that trembles as it leaves.
// 4. A finger that slides on it steers: it presses nothing, and the half second begins anew.
// 5. Of several fingers that press weighty buttons, only the last does.
// 6. Weighty buttons that lie on one another count as one, like a card and the price on it.
class PressGuard {
 public:
  // How long the player must have seen what a press does, in seconds.
  static constexpr double SeenTime = 0.5;

  explicit PressGuard(const Button& button) : _button(button) {}

  // What a press would take and give now, in any words. The same again is no change.
  void SetDeal(std::string deal);
  // It takes no press for so long, as if it had just been pressed.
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
  // From when on the player knows what a press does, as far as that depends on the button alone.
  double _knownFrom = 0;
  double _restUntil = 0;
};

}  // namespace Engine
