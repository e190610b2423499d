#pragma once

#include "Engine/App/Application.h"

namespace KW {

// Counts the time that the player spends with the game in front of him.
class FocusedGameStopwatch {
 public:
  explicit FocusedGameStopwatch(Engine::Application& application) : _application(application) {}

  void Start() {
    if (_focus) return;
    _isRunning = _application.IsFocused();
    _resumedAt = Now();
    _focus = _application.FocusChanged.Subscribe([this](bool hasFocus) { StopOrStartStopwatch(hasFocus); });
  }
  void Reset() {
    _focus.reset();
    _isRunning = false;
    _elapsed = 0;
  }
  double GetFocusedTime() const { return _elapsed + (_isRunning ? Now() - _resumedAt : 0); }

 private:
  double Now() const { return _application.GetClock().SecondsSinceStart(); }
  void StopOrStartStopwatch(bool hasFocus) {
    _elapsed = GetFocusedTime();
    _resumedAt = Now();
    _isRunning = hasFocus;
  }

  Engine::Application& _application;
  // Set while it counts, also when it waits for the focus.
  std::optional<Engine::Subscription> _focus;
  bool _isRunning = false;
  double _elapsed = 0, _resumedAt = 0;
};

}  // namespace KW
