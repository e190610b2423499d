#include "Engine/Ui/Slider.h"

#include <algorithm>
#include <cmath>

#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/CanvasGroup.h"
#include "Engine/Ui/HitFinder.h"
#include "Engine/Ui/Rect.h"

namespace Engine {

DESCRIBE_COMPONENT_WITH(Slider, .Optional("_fill").Optional("_handle"), _minValue, _maxValue, _value,
                        _isInteractable, _fill, _handle);

void Slider::SetValue(float value) {
  const float before = _value;
  SetValueSilently(value);
  if (_value != before) Changed.Publish(_value);
}

void Slider::SetValueSilently(float value) {
  _value = std::max(_minValue, std::min(value, _maxValue));
  ShowValue();
}

void Slider::SetLimits(float min, float max) {
  _minValue = min;
  _maxValue = max;
  SetValueSilently(_value);
}

float Slider::NormalizedValue() const {
  const float length = _maxValue - _minValue;
  return length > 0 ? std::clamp((_value - _minValue) / length, 0.0f, 1.0f) : 0;
}

void Slider::ShowValue() {
  const float share = NormalizedValue();
  if (_fill) _fill->SetAnchors({0, _fill->AnchorMin().y}, {share, _fill->AnchorMax().y});
  if (_handle) _handle->SetAnchors({share, _handle->AnchorMin().y}, {share, _handle->AnchorMax().y});
}

bool Slider::CanAct() const {
  return _isInteractable && CanvasGroup::IsInteractable(Object());
}

bool Slider::Follows(const glm::vec2& direction) const {
  return CanAct() && std::abs(direction.x) >= std::abs(direction.y);
}

void Slider::FollowFinger(const Pointer& pointer) {
  if (!CanAct()) return;
  const Bounds area = Rect::Of(Object()).Area();
  const std::optional<glm::vec2> point = PointOnElement(Object(), pointer.Position);
  if (!point || area.IsEmpty()) return;
  SetNormalizedValue(std::clamp((point->x - area.Min.x) / area.Size().x, 0.0f, 1.0f));
}

}  // namespace Engine
