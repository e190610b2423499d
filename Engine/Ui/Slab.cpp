#include "Engine/Ui/Slab.h"

#include <algorithm>

#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Rect.h"

namespace Engine {
namespace {

const Color Ink = Color::Hex(0x3B2A4A);
const Color DisabledFace = Color::Hex(0xD8CBB8), DisabledLip = Color::Hex(0xB5A491);

Color Shade(const Color& color, const glm::vec3& factor) {
  return {color.r * factor.r, color.g * factor.g, color.b * factor.b, color.a};
}

Color Whiten(const Color& color, float share) {
  return Color(glm::vec4(glm::mix(glm::vec3(color), glm::vec3(1), share), color.a));
}

Color Mix(const Color& color, const Color& other, float share) {
  return Color(glm::mix(glm::vec4(color), glm::vec4(other), share));
}

}  // namespace

DESCRIBE_COMPONENT_WITH(Slab, .Inherits<Graphic>(), _radius, _bottomColor, _lip, _lipColor, _border,
                        _borderColor, _softness, _staysRound);

void Slab::SetSinking(float share) {
  _sinking = share;
  _paleness = 0;
  GetRect().ShiftChildren({0, -_sinking * _lip});
  MarkPaintDue();
}

void Slab::SetWaiting(float share) {
  SetSinking(share);
  _paleness = 0.6f * share;
}

void Slab::SetLipColor(const Color& color) {
  _lipColor = color;
  MarkPaintDue();
}

void Slab::SetDisabled(bool isDisabled) {
  if (isDisabled == _isDisabled) return;
  _isDisabled = isDisabled;
  MarkPaintDue();
}

void Slab::PaintRim(PaintedSlab& slab, const Color& face) const {
  if (_border > 0) {
    slab.RimSide = slab.RimTop = slab.RimBottom = _border;
    slab.Rim = {_borderColor, _borderColor};
  } else if (_lip > 0) {
    slab.RimSide = 4;
    slab.RimTop = 5;
    slab.RimBottom = 2;
    slab.Rim = {Whiten(face, 0.45f), Whiten(face, 0.2f)};
  }
}

void Slab::Paint(const Bounds& area, std::vector<PaintedShape>& shapes) {
  const glm::vec2 size = area.Size();
  if (size.x <= 0 || size.y <= 0) return;
  const float depth = _sinking * _lip;
  PaintedSlab slab;
  slab.Box = {area.Min - glm::vec2(0, depth), area.Max - glm::vec2(0, depth)};
  if (_staysRound) slab.Box.Max.x = std::max(slab.Box.Max.x, slab.Box.Min.x + size.y);
  slab.Radius = _radius < 0 ? std::max(size.x, size.y) : _radius;
  const float sand = _isDisabled ? 1 : _paleness;
  const Color face = Mix(GetColor(), DisabledFace, sand);
  const Color lip = Mix(_lipColor, DisabledLip, sand);
  // As if the light came from above.
  const Color shaded = Shade(face, {0.985f, 0.975f, 0.96f});
  slab.Face = {face, _bottomColor ? Mix(*_bottomColor, shaded, sand) : shaded};
  slab.Softness = _softness;
  PaintRim(slab, face);
  if (_lip > 0) {
    slab.Lip = _lip - depth;
    slab.LipColors = {lip, Shade(lip, glm::vec3(0.92f))};
    slab.Shadow = Ink.WithAlpha(0.3f);
    slab.ShadowDrop = slab.Lip + 8;
    slab.ShadowSoftness = 16;
  }
  shapes.push_back({.What = slab});
}

}  // namespace Engine
