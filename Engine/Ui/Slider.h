#pragma once

#include "Engine/Core/Signal.h"
#include "Engine/Scene/Component.h"
#include "Engine/Ui/TouchHandlers.h"

namespace Engine {

class Record;
class Rect;

// A value between two limits, shown by a fill that grows from the left and a handle at its end. A finger can
// drag it where its object or something in it takes touches; a health bar has nothing that does.
class Slider final : public Component, public PressHandler, public DragHandler {
 public:
  static const Engine::Record& Description();

  // A finger or SetValue has changed the value. Limits that change it are not told.
  Signal<float> Changed{"Slider"};

  float Value() const { return _value; }
  void SetValue(float value);
  void SetValueSilently(float value);
  float MinValue() const { return _minValue; }
  float MaxValue() const { return _maxValue; }
  void SetLimits(float min, float max);
  void SetMaxValue(float max) { SetLimits(_minValue, max); }

  // From 0 to 1.
  float NormalizedValue() const;
  void SetNormalizedValue(float share) { SetValue(_minValue + share * (_maxValue - _minValue)); }

  bool IsInteractable() const { return _isInteractable; }
  void SetInteractable(bool isInteractable) { _isInteractable = isInteractable; }

 private:
  void OnCreated() override { ShowValue(); }
  void OnClicked(const Pointer& pointer) override { FollowFinger(pointer); }
  bool Follows(const glm::vec2& direction) const override;
  void OnDragged(const Pointer& pointer, const glm::vec2&) override { FollowFinger(pointer); }

  bool CanAct() const;
  void FollowFinger(const Pointer& pointer);
  void ShowValue();

  float _minValue = 0, _maxValue = 1;
  float _value = 0;
  bool _isInteractable = true;
  Ref<Rect> _fill, _handle;
};

}  // namespace Engine
