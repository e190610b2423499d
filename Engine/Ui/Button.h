#pragma once

#include <string>

#include "Engine/Core/Signal.h"
#include "Engine/Scene/EventCall.h"
#include "Engine/Scene/ListedComponent.h"
#include "Engine/Ui/TouchHandlers.h"

namespace Engine {

// A button sinks onto its lip while it is pressed, and does something when it is let go. In prefabs:
//
//   "Button": {"Clicked": [{"target": "Panel", "call": "Close"}]}
//
// One that takes something from the player, starts an ad, or gives up or replaces something says
// `"IsWeighty": true`, and does only what the player saw before he touched it:
//
// 1. For the last half second, the point under the finger has lain on the button, with nothing above it.
// 2. All that time, a press would have done the same. Whoever shows what is given and taken tells it with
//    SetDeal.
// 3. Taps that come too early do no harm: who taps on is heard as soon as he has seen the button for so long.
//    But once it was pressed, it wants half a second without a touch, so that no double tap pays twice. The
//    same if he has only gone on tapping where something else was before.
// 4. A finger that slides on it steers. It presses nothing, and begins the half second anew. Nor does a
// finger
//    press anything while another one lies on a weighty button.
// 5. A touch that comes too early is heard by nobody, but the button goes down and pale until it can act.
// 6. Weighty buttons that lie on one another count as one, like a card that buys and the price on it.
class Button : public ListedComponent<Button>, public PressHandler {
 public:
  static const Engine::Record& Description();

  // How long the player must have seen what a weighty button does, in seconds.
  static constexpr double SeenTime = 0.5;

  // Published after the calls that the prefab states.
  Signal<> Clicked{"Button"};
  // The player has pressed the button although it cannot act.
  Signal<> Refused{"Refusing button"};

  // The button's own switch. A slab looks disabled while it is off.
  bool IsInteractable() const { return _isInteractable; }
  void SetInteractable(bool isInteractable);
  // Interactable itself, and in all groups above it.
  bool CanAct() const;
  // It closes its canvas, and the phone's back button presses it as well.
  bool IsBackButton() const { return _isBackButton; }

  bool IsWeighty() const { return _isWeighty; }
  void SetWeighty(bool isWeighty) { _isWeighty = isWeighty; }
  // What a press would take and give now, in any words. The same again is no change.
  void SetDeal(std::string deal);
  // The next press must wait until the button has been left alone for so long.
  void WantRest(double seconds);
  // Called in each frame, before the touches, while a weighty button is active.
  void Watch(double now, bool isTouched);

  // Comes also when the button cannot act, so that others may answer to that. Without a finger, a weighty
  // button acts at once.
  void OnClicked(const Pointer& pointer) override;

 protected:
  void OnCreated() override;
  void OnEnabled() override;

 private:
  bool TakesPress(const Pointer& pointer) override;
  void OnPressed(const Pointer& pointer) override;
  void OnReleased(const Pointer& pointer) override;
  void OnSlid() override;
  void BeginAnew();
  // From when on the player knows what a press does, by the game's time, if nothing changes.
  double KnownFrom() const;
  // Shows that it was touched so long before it can act.
  void ShowWait(double seconds);

  EventCalls _clicked;
  bool _isInteractable = true;
  bool _isBackButton = false;
  bool _isWeighty = false;

  std::string _deal;
  bool _couldAct = false;
  // Since when a press would do the same, and nobody has disturbed its rest.
  double _sameSince = 0;
  // How long it still wants to be left alone. 0 once it was.
  double _rest = 0;
};

}  // namespace Engine
