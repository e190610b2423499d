#include "Engine/Motion/Ease.h"

namespace Engine {
namespace {

constexpr float HalfTurn = 3.14159265f;

float Sine(float x) {
  return 1 - std::cos(x * HalfTurn / 2);
}
float Quad(float x) {
  return x * x;
}
float Cubic(float x) {
  return x * x * x;
}
float Quart(float x) {
  return x * x * x * x;
}
float Circ(float x) {
  return 1 - std::sqrt(std::max(0.0f, 1 - x * x));
}

// All kinds but linear come in threes: in, out, in and out.
using Shape = float (*)(float);
constexpr Shape Shapes[] = {Sine, Quad, Cubic, Quart, Circ};

// A cubic piece between two points; at a point the curve heads from its left neighbour to its right one.
float OnCurve(const std::vector<CurvePoint>& points, float x) {
  size_t right = 0;
  while (right < points.size() && points[right].At <= x) ++right;
  if (right == 0) return points.front().Value;
  if (right == points.size()) return points.back().Value;
  const size_t left = right - 1;
  const auto slope = [&](size_t point) {
    const CurvePoint& before = points[point == 0 ? 0 : point - 1];
    const CurvePoint& after = points[std::min(point + 1, points.size() - 1)];
    return (after.Value - before.Value) / std::max(static_cast<float>(after.At - before.At), 1e-6f);
  };
  const float width = static_cast<float>(points[right].At - points[left].At);
  const float s = (x - static_cast<float>(points[left].At)) / width;
  const float stay = 1 - s;
  return points[left].Value * stay * stay * (1 + 2 * s) + points[right].Value * s * s * (3 - 2 * s) +
         width * s * stay * (slope(left) * stay - slope(right) * s);
}

}  // namespace

Ease Ease::FromText(const std::string& text) {
  if (const std::optional<EaseKind> kind = EnumValue<EaseKind>(text)) return *kind;
  return Ease(ParseCurvePoints(text));
}

float Ease::At(float x) const {
  if (!_curve.empty()) return OnCurve(_curve, x);
  if (_kind == Linear) return x;
  const int index = static_cast<int>(_kind == Unset ? OutQuad : _kind) - static_cast<int>(InSine);
  const Shape shape = Shapes[index / 3];
  switch (index % 3) {
    case 0: return shape(x);
    case 1: return 1 - shape(1 - x);
    default: return x < 0.5f ? shape(2 * x) / 2 : 1 - shape(2 - 2 * x) / 2;
  }
}

}  // namespace Engine
