#pragma once

#include "Engine/Core/Signal.h"
#include "Engine/Scene/EventCall.h"
#include "Engine/Ui/TouchHandlers.h"

namespace Engine {

// A button sinks onto its lip while it is pressed, and does something when it is let go. In prefabs:
//
//   "Button": {"Clicked": [{"target": "Panel", "call": "Close"}]}
class Button : public Component, public PressHandler {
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

  // Comes also when the button cannot act, so that others may answer to that.
  void OnClicked(const Pointer& pointer) override;

 protected:
  void OnCreated() override;

 private:
  void OnPressed(const Pointer& pointer) override;
  void OnReleased(const Pointer& pointer) override;

  EventCalls _clicked;
  bool _isInteractable = true;
  bool _isBackButton = false;
};

}  // namespace Engine
