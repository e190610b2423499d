/*
 * Keeps the points that an object has passed, each with its age, so that a band can be drawn
 * through them.
 */
#include "Engine/Motion/Trail.h"

#include "Engine/Scene/ComponentClass.h"
#include "Engine/Scene/SceneObject.h"

namespace Engine {

DESCRIBE_COMPONENT(Trail, _seconds, _width, _startColor, _endColor, _isEmitting);

void Trail::OnDisabled() {
  ListedComponent::OnDisabled();
  _points.clear();
  _wasEmitting = false;
}

void Trail::RunFrame(double seconds) {
  for (Trail* const trail : AllActive()) trail->Move(static_cast<float>(seconds));
}

void Trail::Move(float seconds) {
  // Age is a share of _seconds: at 0.3, a frame of 0.03 adds 0.1. Ageing comes before the push, so
  // the newest point stays at 0.
  for (Point& point : _points) point.Age += seconds / _seconds;
  std::erase_if(_points, [](const Point& point) { return point.Age >= 1; });
  if (_isEmitting) _points.push_back({Object().GetTransform().Position(), 0, !_wasEmitting});
  _wasEmitting = _isEmitting;
}

}  // namespace Engine
