#pragma once

#include <optional>

#include "Engine/Ui/Graphic.h"

namespace Engine {

// The shape of everything that can be pressed: a rounded slab with a bright edge, standing on a lip. Without
// a lip it lies flat, as fields, tracks and badges do.
class Slab final : public Graphic {
 public:
  static const Engine::Record& Description();

  // How far it has been pushed down onto its lip, from 0 to 1. What lies on it goes with it.
  float Sinking() const { return _sinking; }
  void SetSinking(float share);
  // As far down, but pale: it was touched before it can act.
  void SetWaiting(float share);
  bool IsWaiting() const { return _paleness > 0; }
  void SetLipColor(const Color& color);
  // A disabled slab looks as if made of sand, whatever its colours.
  void SetDisabled(bool isDisabled);

  void Paint(const Bounds& area, std::vector<PaintedShape>& shapes) override;

 private:
  void PaintRim(PaintedSlab& slab, const Color& face) const;

  // Negative: as round as it can be.
  float _radius = 34;
  // The colour at the bottom, where it is not to follow from that at the top.
  std::optional<Color> _bottomColor;
  float _lip = 0;
  Color _lipColor = Color::Hex(0xD9A877);
  // A band of one colour along the edge.
  float _border = 0;
  Color _borderColor = Color::Hex(0xFFF3DC);
  // The edge fades away over so much to both sides.
  float _softness = 0;
  // However short a bar is, its ends stay round.
  bool _staysRound = false;
  float _sinking = 0, _paleness = 0;
  bool _isDisabled = false;
};

}  // namespace Engine
