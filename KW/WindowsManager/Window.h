#pragma once

#include <functional>
#include <memory>

#include "Engine/Core/Signal.h"
#include "Engine/Scene/Component.h"
#include "KW/WindowsManager/WindowFrame.h"

namespace KW {

// The component on the root of a window's prefab, beside its frame, canvas and canvas group. A window is made
// once and used again: between its openings it is inactive.
//
// 1. It takes touches only while it is interactable and has fully appeared, so no button is pressed twice
//    while the window is leaving.
// 2. Whatever it is told while it closes changes nothing, except that closing at once ends the movement.
// 3. A subscriber of `Closed` may open it again at once.
class Window : public Engine::Component {
 public:
  static const Engine::Record& Description();

  Engine::Signal<> Closed{"Window closed"};

  // An open window is closed first.
  void Open();
  enum class Leaving { Moving, AtOnce };
  void Close(Leaving leaving = Leaving::Moving);
  // A window that is closing is still open.
  bool IsOpen() const { return _stage != Stage::Closed; }

  void SetInteractable(bool isInteractable);
  void SetSortingOrder(int order);
  // How dark the window makes what lies behind it, from 0 to 1.
  void SetDarkness(float share) { _frame->SetDarkness(share); }

 protected:
  // A subclass that overrides these two calls them.
  void OnCreated() override;
  void OnDestroyed() override { Close(Leaving::AtOnce); }

  // At each opening, before the window is seen: fill it here.
  virtual void OnOpened() {}
  // The window has appeared in full.
  virtual void OnAppeared() {}
  // The window is no longer seen: tidy up here. What is to follow waits for `Closed`.
  virtual void OnClosed() {}
  // The player has pressed the close button, or tapped beside the window.
  virtual void OnCloseClicked() { Close(); }

  // What the window listens to while it is open.
  Engine::Subscriptions Subscriptions;
  // For an answer that may come late: it finds nobody once this opening of the window comes to its end.
  std::function<void()> WhileOpen(std::function<void()> answer) const;

 private:
  enum class Stage { Closed, Appearing, Appeared, Closing };

  void SetStage(Stage stage);
  void FinishClosing();

  Engine::Ref<WindowFrame> _frame;
  Engine::Subscription _closeClicks;
  // Lives from one opening to the closing that follows.
  std::shared_ptr<bool> _opening;
  Stage _stage = Stage::Closed;
  bool _isInteractable = true;
};

}  // namespace KW
