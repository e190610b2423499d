#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace Engine {

// The points through which a value goes, in order of time. In data "0 1@.005 0@.3": 0 at the start, 1 at .005
// and 0 from .3 on.
struct CurvePoint {
  double At = 0;
  float Value = 0;
  bool operator==(const CurvePoint&) const = default;
};

// Throws when the text is wrong.
std::vector<CurvePoint> ParseCurvePoints(std::string_view text);
std::string PrintCurvePoints(const std::vector<CurvePoint>& points);

}  // namespace Engine
