#pragma once

#include "Engine/App/Application.h"
#include "KW/Common/Stopwatch.h"

namespace KW {

// Counts the time that the player spends with the game in front of him.
class FocusedGameStopwatch {
 public:
  explicit FocusedGameStopwatch(Engine::Application& application)
      : _application(application),
        _stopwatch([&application] { return application.GetClock().SecondsSinceStart(); }) {
    _stopwatch.Reset();
  }

  void Start() {
    if (_focus) return;
    StopOrStartStopwatch(_application.IsFocused());
    _focus = _application.FocusChanged.Subscribe([this](bool hasFocus) { StopOrStartStopwatch(hasFocus); });
  }
  void Reset() {
    _focus.reset();
    _stopwatch.Reset();
  }
  double GetFocusedTime() const { return _stopwatch.Elapsed().Seconds(); }

 private:
  void StopOrStartStopwatch(bool hasFocus) { hasFocus ? _stopwatch.Start() : _stopwatch.Stop(); }

  Engine::Application& _application;
  Stopwatch _stopwatch;
  // Set while it counts, also when it waits for the focus.
  std::optional<Engine::Subscription> _focus;
};

}  // namespace KW
