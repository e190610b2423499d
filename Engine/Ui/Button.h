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
//    SetDeal. Being touched, also too early, begins the half second anew.
// 3. A touch that comes too early does nothing at all: the button does not sink, and nobody hears of it.
// 4. Weighty buttons that lie on one another count as one, like a card that buys and the price on it.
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
  void BeginAnew();
  // Since when a press would do the same, by the game's time.
  double SameSince() const;

  EventCalls _clicked;
  bool _isInteractable = true;
  bool _isBackButton = false;
  bool _isWeighty = false;

  std::string _deal;
  bool _couldAct = false;
  double _sameSince = 0;
};

}  // namespace Engine
