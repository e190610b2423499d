#pragma once

#include <string>
#include <utility>

#include "Engine/Core/Signal.h"
#include "Engine/Scene/EventCall.h"
#include "Engine/Scene/ListedComponent.h"
#include "Engine/Ui/PressGuard.h"
#include "Engine/Ui/TouchHandlers.h"

namespace Engine {

// A button sinks onto its lip while it is pressed, and does something when it is let go. In prefabs:
//
//   "Button": {"Clicked": [{"target": "Panel", "call": "Close"}]}
//
// One that takes something from the player, starts an ad, or gives up or replaces something says
// `"IsWeighty": true`, and acts only as its PressGuard allows. A touch that comes too early is heard by
// nobody, but the button goes down and pale until it can act.
class Button : public ListedComponent<Button>, public PressHandler {
 public:
  static const Engine::Record& Description();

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
  // What a weighty button tells its guard.
  void SetDeal(std::string deal) { _guard.SetDeal(std::move(deal)); }
  void WantRest(double seconds) { _guard.WantRest(seconds); }
  // Called in each frame, before the touches, while a weighty button is active.
  void Watch();

  // Comes also when the button cannot act, so that others may answer to that. Without a finger, a weighty
  // button acts at once.
  void OnClicked(const Pointer& pointer) override;

 protected:
  void OnCreated() override;

 private:
  bool TakesPress(const Pointer& pointer) override;
  void OnPressed(const Pointer& pointer) override;
  void OnReleased(const Pointer& pointer) override;
  // Shows that it was touched so long before it can act.
  void ShowWait(double seconds);

  EventCalls _clicked;
  bool _isInteractable = true;
  bool _isBackButton = false;
  bool _isWeighty = false;

  friend PressGuard;
  PressGuard _guard{*this};
};

}  // namespace Engine
