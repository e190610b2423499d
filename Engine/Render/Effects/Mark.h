#pragma once

#include "Engine/Scene/ListedComponent.h"

namespace Engine {

class BlendedShapes;
class Record;

// Something flat and see-through in the world: a shade on the ground, a column of light.
class Mark : public ListedComponent<Mark> {
 public:
  virtual void Draw(BlendedShapes& shapes) const = 0;
  // Marks that stand are drawn after all that lie on the ground.
  virtual bool IsOnGround() const { return true; }
};

// Darkens the ground under a thing, so that it stands and does not float.
class ContactDisc final : public Mark {
 public:
  static const Record& Description();

  float Radius = 1;
  float Alpha = 0.4f;

  void Draw(BlendedShapes& shapes) const override;
};

// Light that lies on the ground around a lamp. Where the sun is bright nobody sees it.
class LightPool final : public Mark {
 public:
  static const Record& Description();

  float Radius = 2;
  std::string Tint = "FFBE6E";
  float Alpha = 0.5f;

  void Draw(BlendedShapes& shapes) const override;
};

// A ring on the ground that fills up: where an enemy will strike.
class GroundRing final : public Mark {
 public:
  static const Record& Description();

  float Radius = 1.14f;
  float Width = 0.12f;
  // Degrees. Less than a whole ring is a sector before the object.
  float Angle = 360;
  std::string Tint = "coral";
  // From 0 to 1.
  float Fill = 0;
  // Seconds in which it fills by itself, each time that it is shown. 0: others fill it.
  float FillTime = 0;
  // How many times as fast it does so.
  float Speed = 1;

  void Draw(BlendedShapes& shapes) const override;

 protected:
  void OnEnabled() override;
  void OnFrame() override;
};

// Foam in dashes around a piece of sea that can become land.
class DashedHex final : public Mark {
 public:
  static const Record& Description();

  std::string Tint = "foam";
  float Alpha = 0.8f;

  void Draw(BlendedShapes& shapes) const override;
};

// Light that rises from the ground and fades.
class LightColumn final : public Mark {
 public:
  static const Record& Description();

  float Radius = 1;
  float Height = 2.8f;
  std::string Tint = "gold";
  float Alpha = 0.42f;

  void Draw(BlendedShapes& shapes) const override;
  bool IsOnGround() const override { return false; }
};

// The bright arc of a blow. It sweeps once around the object's front when it is shown.
class Slash final : public Mark {
 public:
  static const Record& Description();

  float Radius = 2.25f;
  float Duration = 0.28f;

  void Draw(BlendedShapes& shapes) const override;
  bool IsOnGround() const override { return false; }

 protected:
  void OnEnabled() override;
  void OnFrame() override;

 private:
  float _time = 0;
};

// Water that runs off a hex tile while it rises from the sea or grows, and for a moment after.
class WaterSkirt final : public Mark {
 public:
  static const Record& Description();

  void Draw(BlendedShapes& shapes) const override;
  bool IsOnGround() const override { return false; }

 protected:
  void OnFrame() override;

 private:
  void DrawCurtain(BlendedShapes& shapes) const;
  void DrawWaves(BlendedShapes& shapes) const;
  void DrawSpray(BlendedShapes& shapes) const;

  // 1 while the tile rises, 0 once the water is calm again.
  float _strength = 0;
  float _time = 0;
};

}  // namespace Engine
