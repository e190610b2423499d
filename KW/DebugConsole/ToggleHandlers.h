#pragma once

#include <optional>
#include <string>

#include "Engine/Core/Bounds.h"
#include "Engine/Core/Signal.h"
#include "Engine/Ui/Button.h"

namespace KW {

// A gesture that opens and closes the debug console. Times are real ones, whatever the game does with its
// own. A part of the screen goes from 0, 0 at its lower left to 1, 1.
class ToggleHandler {
 public:
  virtual ~ToggleHandler() = default;

  // Called in each frame.
  virtual void Update() = 0;

  Engine::Signal<> OnToggled{"Debug console gesture"};
};

inline constexpr Engine::Bounds WholeScreen{{0, 0}, {1, 1}};

class ButtonToggleHandler final : public ToggleHandler {
 public:
  explicit ButtonToggleHandler(Engine::Button& button)
      : _clicks(button.Clicked.Subscribe([this] { OnToggled.Publish(); })) {}

  void Update() override {}

 private:
  Engine::Subscription _clicks;
};

class KeyToggleHandler final : public ToggleHandler {
 public:
  explicit KeyToggleHandler(std::string key) : _key(std::move(key)) {}

  void Update() override;

 private:
  std::string _key;
};

// One finger rests on the screen, or on a part of it. While it stays, the gesture comes again and again.
class LongTapHandler final : public ToggleHandler {
 public:
  explicit LongTapHandler(double seconds, const Engine::Bounds& touchArea = WholeScreen)
      : _requiredInterval(seconds), _touchArea(touchArea) {}

  void Update() override;

 private:
  double _requiredInterval;
  Engine::Bounds _touchArea;
  std::optional<double> _startTime;
};

// So many taps of one finger, each at most so many seconds after the one before.
class TapCountToggleHandler final : public ToggleHandler {
 public:
  TapCountToggleHandler(int taps, double seconds, const Engine::Bounds& touchArea = WholeScreen)
      : _requiredTaps(taps), _requiredInterval(seconds), _touchArea(touchArea) {}

  void Update() override;

 private:
  int _requiredTaps;
  double _requiredInterval;
  Engine::Bounds _touchArea;
  int _taps = 0;
  double _lastTapTime = 0;
};

// Three fingers rest on the screen.
class TouchCountToggleHandler final : public ToggleHandler {
 public:
  explicit TouchCountToggleHandler(double seconds = 0.3) : _requiredInterval(seconds) {}

  void Update() override;

 private:
  double _requiredInterval;
  double _touchedTime = 0;
};

}  // namespace KW
