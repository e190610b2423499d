/*
 * Maps a share of time to a share of the way, by a drawn curve if there is one, else by a named
 * kind. At derives the out and in-out forms from the in shapes.
 */
#include "Engine/Motion/Ease.h"

#include <cctype>
#include <cmath>

#include "Engine/Records/NearestNames.h"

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
// Goes back by a tenth of the way first.
float Back(float x) {
  return x * x * (2.7f * x - 1.7f);
}

// All kinds but linear come in threes: in, out, in and out.
using Shape = float (*)(float);
// Must keep the order of the threes in EaseKind, as At computes the index.
constexpr Shape Shapes[] = {Sine, Quad, Cubic, Quart, Circ, Back};

}  // namespace

Ease Ease::FromText(const std::string& text) {
  const bool isNamed = !text.empty() && std::isalpha(static_cast<unsigned char>(text.front()));
  return isNamed ? Ease(NeedMember<EaseKind>(text)) : Ease(Curve::FromText(text));
}

float Ease::At(float x) const {
  if (!_curve.IsEmpty()) return _curve.At(x);
  if (_kind == Linear) return x;
  // OutQuad gives 4: 4 / 3 picks Quad and 4 % 3 the out form, so half the time covers 1 - 0.5 *
  // 0.5 = 0.75 of the way.
  const int index = static_cast<int>(_kind == Unset ? OutQuad : _kind) - static_cast<int>(InSine);
  const Shape shape = Shapes[index / 3];
  switch (index % 3) {
    case 0: return shape(x);
    case 1: return 1 - shape(1 - x);
    default: return x < 0.5f ? shape(2 * x) / 2 : 1 - shape(2 - 2 * x) / 2;
  }
}

}  // namespace Engine
