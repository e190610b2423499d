#pragma once

#include "Engine/Core/Signal.h"

namespace Engine {

// What a phone lets its player feel. The numbers are those of the game's vibration settings.
enum class Haptic {
  None = 0,
  Success,
  Warning,
  Failure,
  LightImpact,
  MediumImpact,
  HeavyImpact,
  Vibrate,
  Selection
};

// One switch for the whole program. A host whose device can vibrate subscribes to what is felt; so does a
// test.
class Haptics {
 public:
  void SetOn(bool isOn) { _isOn = isOn; }
  bool IsOn() const { return _isOn; }

  // None and unknown values do nothing.
  void Play(Haptic haptic) const {
    if (_isOn && haptic > Haptic::None && haptic <= Haptic::Selection) Felt.Publish(haptic);
  }
  Signal<Haptic> Felt{"Haptics"};

 private:
  bool _isOn = true;
};

}  // namespace Engine
