/*
 * Reads the points of a curve from words such as "1@.005" and writes them back, with a time for
 * each point, even the first. What is read has at least one point, and its times never fall.
 */
#include "Engine/Core/CurvePoints.h"

#include <fmt/core.h>

#include <sstream>

namespace Engine {

std::vector<CurvePoint> ParseCurvePoints(std::string_view text) {
  std::vector<CurvePoint> points;
  std::istringstream words{std::string(text)};
  for (std::string word; words >> word;) {
    CurvePoint point;
    char at = '@', rest = 0;
    std::istringstream stream(word);
    const bool isTimed = stream >> point.Value && stream >> at >> point.At;
    const bool isFirst = points.empty();
    // A word without a time is accepted only in first place and keeps the time 0. `rest` catches
    // characters behind the time, as in "1@2x".
    const bool isWrong = isTimed ? at != '@' || stream >> rest || (!isFirst && point.At < points.back().At)
                                 : !isFirst || word.find_first_not_of("-+.0123456789") != std::string::npos;
    if (isWrong) {
      throw std::runtime_error(fmt::format("\"{}\" are no points such as \"0 1@.005 0@.3\"", text));
    }
    points.push_back(point);
  }
  // Empty or blank text has no words and ends here.
  if (points.empty()) throw std::runtime_error("Points such as \"0 1@.005 0@.3\" are missing");
  return points;
}

std::string PrintCurvePoints(const std::vector<CurvePoint>& points) {
  std::string text;
  for (const CurvePoint& point : points) {
    text += fmt::format("{}{}@{}", text.empty() ? "" : " ", point.Value, point.At);
  }
  return text;
}

}  // namespace Engine
