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

// A cubic piece between two keys; at a key the curve heads from its left neighbour to its right one.
float OnCurve(const std::vector<Ease::Key>& keys, float x) {
  size_t right = 0;
  while (right < keys.size() && keys[right].Time <= x) ++right;
  if (right == 0) return keys.front().Value;
  if (right == keys.size()) return keys.back().Value;
  const size_t left = right - 1;
  const auto slope = [&](size_t key) {
    const Ease::Key& before = keys[key == 0 ? 0 : key - 1];
    const Ease::Key& after = keys[std::min(key + 1, keys.size() - 1)];
    return (after.Value - before.Value) / std::max(after.Time - before.Time, 1e-6f);
  };
  const float width = keys[right].Time - keys[left].Time;
  const float s = (x - keys[left].Time) / width;
  const float stay = 1 - s;
  return keys[left].Value * stay * stay * (1 + 2 * s) + keys[right].Value * s * s * (3 - 2 * s) +
         width * s * stay * (slope(left) * stay - slope(right) * s);
}

}  // namespace

float Ease::At(float x) const {
  if (!_curve.empty()) return OnCurve(_curve, x);
  if (_kind == Linear) return x;
  const int index = static_cast<int>(_kind == Unset ? OutQuad : _kind) - static_cast<int>(InSine);
  const Shape shape = Shapes[index / 3];
  switch (index % 3) {
    case 0:
      return shape(x);
    case 1:
      return 1 - shape(1 - x);
    default:
      return x < 0.5f ? shape(2 * x) / 2 : 1 - shape(2 - 2 * x) / 2;
  }
}

}  // namespace Engine
