#include "Engine/Audio/SoundCurve.h"

#include <fmt/core.h>

#include <cmath>
#include <sstream>
#include <stdexcept>

namespace Engine {

SoundCurve::SoundCurve(std::string_view text) {
  std::istringstream words{std::string(text)};
  for (std::string word; words >> word;) {
    Point point{0, 0};
    char at = '@', rest = 0;
    std::istringstream stream(word);
    const bool isTimed = stream >> point.Value && stream >> at >> point.Seconds;
    const bool isFirst = _points.empty();
    const bool isWrong = isTimed ? at != '@' || stream >> rest || (!isFirst && point.Seconds < End())
                                 : !isFirst || word.find_first_not_of("-+.0123456789") != std::string::npos;
    if (isWrong)
      throw std::runtime_error(fmt::format("\"{}\" are no points such as \"0 1@.005 0@.3\"", text));
    _points.push_back(point);
  }
  if (_points.empty()) throw std::runtime_error("Points such as \"0 1@.005 0@.3\" are missing");
}

float SoundCurve::At(double seconds) {
  while (_next < _points.size() && _points[_next].Seconds <= seconds) ++_next;
  const Point& from = _points[_next - 1];
  if (_next == _points.size() || seconds <= from.Seconds) return from.Value;
  const Point& to = _points[_next];
  const float share = static_cast<float>((seconds - from.Seconds) / (to.Seconds - from.Seconds));
  const float root = std::lerp(std::sqrt(from.Value), std::sqrt(to.Value), share);
  return root * root;
}

void SoundCurve::Stretch(double factor) {
  for (Point& point : _points) point.Seconds *= factor;
}

}  // namespace Engine
