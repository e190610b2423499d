#pragma once

#include "Engine/Core/Curve.h"

namespace Engine {

// Follows a curve as loudness and pitch are heard: between two points the value moves fast where it is high.
class SoundCurve {
 public:
  // `stretch` makes it longer.
  explicit SoundCurve(const Curve& curve, double stretch = 1) : _points(curve.Points()) {
    for (Curve::Point& point : _points) point.At *= stretch;
  }

  // Never goes back from one call to the next.
  float At(double seconds);
  bool IsZero() const { return _points.size() == 1 && _points[0].Value == 0; }

 private:
  std::vector<Curve::Point> _points;
  size_t _next = 1;
};

}  // namespace Engine
