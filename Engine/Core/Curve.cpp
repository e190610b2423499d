/*
 * Evaluates a value that moves smoothly through timed points, and converts these points from and
 * to text. FromText refuses empty text and times that run backwards, which gives At the order its
 * binary search needs and the one point it cannot do without.
 */
#include "Engine/Core/Curve.h"

#include <fmt/core.h>

#include <algorithm>
#include <sstream>

namespace Engine {

// A cubic piece between two points; at a point the curve heads from its left neighbour to its right one.
float Curve::At(double at) const {
  // Finds the first point later than `at`. The piece therefore has a length above zero even where
  // two points share a time; there the later one in the list counts, and the value jumps.
  const auto next = std::upper_bound(_points.begin(), _points.end(), at,
                                     [](double time, const Point& point) { return time < point.At; });
  if (next == _points.begin()) return _points.front().Value;
  if (next == _points.end()) return _points.back().Value;
  // Neighbours are found by address, so the argument must be an element of _points and no copy. An
  // end point stands in for its own missing neighbour.
  const auto slope = [&](const Point& point) {
    const Point& before = &point == &_points.front() ? point : *(&point - 1);
    const Point& after = &point == &_points.back() ? point : *(&point + 1);
    return (after.Value - before.Value) / static_cast<float>(after.At - before.At);
  };
  const Point &from = *(next - 1), &to = *next;
  const float length = static_cast<float>(to.At - from.At);
  const float t = static_cast<float>(at - from.At) / length;
  const float rest = 1 - t;
  // For "0 1@1 0@2" at 0.5 the slopes are 1 and 0: 0.5 from the values and 0.125 from the slopes
  // make 0.625.
  return from.Value * rest * rest * (1 + 2 * t) + to.Value * t * t * (3 - 2 * t) +
         length * t * rest * (slope(from) * rest - slope(to) * t);
}

std::string Curve::ToText() const {
  std::string text;
  for (const Point& point : _points) {
    text += fmt::format("{}{}@{}", text.empty() ? "" : " ", point.Value, point.At);
  }
  return text;
}

Curve Curve::FromText(const std::string& text) {
  Curve curve;
  std::istringstream words(text);
  for (std::string word; words >> word;) {
    Point point;
    char at = '@', rest = 0;
    std::istringstream stream(word);
    const bool isTimed = stream >> point.Value && stream >> at >> point.At;
    const bool isFirst = curve.IsEmpty();
    // Only the first point may lack a time, which then stays 0. Equal times pass; anything left
    // behind the time does not.
    const bool isWrong = isTimed
                             ? at != '@' || stream >> rest || (!isFirst && point.At < curve._points.back().At)
                             : !isFirst || word.find_first_not_of("-+.0123456789") != std::string::npos;
    if (isWrong) {
      throw std::runtime_error(fmt::format("\"{}\" are no points such as \"0 1@.005 0@.3\"", text));
    }
    curve._points.push_back(point);
  }
  if (curve.IsEmpty()) throw std::runtime_error("Points such as \"0 1@.005 0@.3\" are missing");
  return curve;
}

}  // namespace Engine
