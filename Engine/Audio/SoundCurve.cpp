/*
 * Follows a curve forward in time, blending the square roots of neighbouring points and squaring
 * the result.
 */
#include "Engine/Audio/SoundCurve.h"

#include <cmath>

namespace Engine {

float SoundCurve::At(double seconds) {
  while (_next < _points.size() && _points[_next].At <= seconds) ++_next;
  const Curve::Point& from = _points[_next - 1];
  if (_next == _points.size() || seconds <= from.At) return from.Value;
  const Curve::Point& to = _points[_next];
  const float share = static_cast<float>((seconds - from.At) / (to.At - from.At));
  // Halfway from 1 to 0 the root is 0.5 and the value 0.25.
  const float root = std::lerp(std::sqrt(from.Value), std::sqrt(to.Value), share);
  return root * root;
}

}  // namespace Engine
