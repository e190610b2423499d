#pragma once

#include "Engine/Core/Curve.h"

namespace Engine {

// A value that changes in time, written as points: "440", "0 1@.005 0@.3".
class SoundCurve {
 public:
  // Throws when the text is wrong.
  explicit SoundCurve(const std::string& text) : _points(Curve::FromText(text).Points()) {}

  double End() const { return _points.back().At; }
  // Follows the points; `seconds` must not go back from one call to the next. Between two points the value
  // moves as loudness and pitch are heard: fast where it is high.
  float At(double seconds);
  bool IsZero() const { return _points.size() == 1 && _points[0].Value == 0; }
  void Stretch(double factor);

 private:
  std::vector<Curve::Point> _points;
  size_t _next = 1;
};

}  // namespace Engine
