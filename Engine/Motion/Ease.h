#pragma once

#include "Engine/Core/Curve.h"
#include "Engine/Records/Enum.h"

namespace Engine {

DESCRIBED_ENUM(EaseKind, Unset = 0, Linear, InSine, OutSine, InOutSine, InQuad, OutQuad, InOutQuad, InCubic,
               OutCubic, InOutCubic, InQuart, OutQuart, InOutQuart, InCirc, OutCirc, InOutCirc, InBack,
               OutBack, InOutBack);

// How a movement spreads over its time. Call sites write `Ease::InQuad`; data name a kind, or draw a curve.
class Ease {
 public:
  using enum EaseKind;

  Ease(EaseKind kind = Unset) : _kind(kind) {}
  explicit Ease(Curve curve) : _curve(std::move(curve)) {}

  bool IsSet() const { return _kind != Unset || !_curve.IsEmpty(); }
  // From the share of the time to the share of the way, which may leave [0, 1] in between. Unset eases out.
  float At(float share) const;

  // "InQuad", or the points of a curve: "0 1.2@.6 1@1".
  std::string ToText() const { return _curve.IsEmpty() ? EnumName(_kind) : _curve.ToText(); }
  static Ease FromText(const std::string& text);

  bool operator==(const Ease&) const = default;

 private:
  EaseKind _kind = Unset;
  Curve _curve;
};

}  // namespace Engine
