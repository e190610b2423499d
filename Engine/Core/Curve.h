#pragma once

#include <string>
#include <vector>

namespace Engine {

// A value that goes through points. In data "0 1@.005 0@.3": 0 at the start, 1 at .005 and 0 from .3 on.
class Curve {
 public:
  struct Point {
    double At = 0;
    float Value = 0;
    bool operator==(const Point&) const = default;
  };

  Curve() = default;
  // In order of time.
  explicit Curve(std::vector<Point> points) : _points(std::move(points)) {}

  const std::vector<Point>& Points() const { return _points; }
  bool IsEmpty() const { return _points.empty(); }
  // Smoothly from point to point; before the first and after the last it stands still. Not for an empty one.
  float At(double at) const;

  std::string ToText() const;
  // Throws when the text is wrong.
  static Curve FromText(const std::string& text);

  bool operator==(const Curve&) const = default;

 private:
  std::vector<Point> _points;
};

}  // namespace Engine
