#pragma once

#include <vector>

#include "Engine/Records/Enum.h"

namespace Engine {

DESCRIBED_ENUM(EaseKind, Unset = 0, Linear, InSine, OutSine, InOutSine, InQuad, OutQuad, InOutQuad, InCubic,
               OutCubic, InOutCubic, InQuart, OutQuart, InOutQuart, InCirc, OutCirc, InOutCirc);

// How a movement spreads over its time. Call sites write `Ease::InQuad`; data name a kind, or draw a curve.
class Ease {
 public:
  using enum EaseKind;

  struct Key {
    float Time = 0, Value = 0;
    bool operator==(const Key&) const = default;
  };

  Ease(EaseKind kind = Unset) : _kind(kind) {}
  // Runs smoothly through the keys, which are in order of time.
  explicit Ease(std::vector<Key> curve) : _curve(std::move(curve)) {}

  bool IsSet() const { return _kind != Unset || !_curve.empty(); }
  // From the share of the time to the share of the way, which may leave [0, 1] in between. Unset eases out.
  float At(float share) const;

  bool operator==(const Ease&) const = default;

 private:
  EaseKind _kind = Unset;
  std::vector<Key> _curve;
};

}  // namespace Engine
