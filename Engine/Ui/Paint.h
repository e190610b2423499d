#pragma once

#include <cstdint>
#include <glm/mat3x2.hpp>
#include <glm/mat4x4.hpp>
#include <memory>
#include <optional>
#include <variant>
#include <vector>

#include "Engine/Core/Bounds.h"
#include "Engine/Core/Color.h"

namespace Engine {

class TextLayout;
struct RenderTexture;
struct Sprite;

// What the interface looks like, as flat lists of shapes. The interface makes them and knows nothing of
// graphics; a renderer draws them, a run without a screen leaves them alone.
//
// All lengths are in units of the canvas, y upwards. Colours are not premultiplied.

// Runs from the top of a box to its bottom.
struct Gradient {
  Color Top{0, 0, 0, 0}, Bottom{0, 0, 0, 0};
};

// A rounded box: button, card, bar, disc or glow. Its parts take each other's place and never shine through
// one another, so a slab fades as one.
struct PaintedSlab {
  Bounds Box;
  // At most half of the shorter side counts.
  float Radius = 0;
  Gradient Face;
  // The edge fades from so far inside to so far outside. 0: a crisp edge.
  float Softness = 0;

  // A band along the edge, so wide on both sides, above and below. Its inner corners are rounder by the width
  // of the sides.
  float RimSide = 0, RimTop = 0, RimBottom = 0;
  Gradient Rim;

  // The box once more, so far below, behind the box itself.
  float Lip = 0;
  Gradient LipColors;

  // The box once more, behind all, with an edge as soft as `ShadowSoftness`. Without alpha there is none.
  Color Shadow{0, 0, 0, 0};
  float ShadowDrop = 0, ShadowSoftness = 0;
};

// A picture that fills its box: either the icon or the texture is set.
struct PaintedPicture {
  Bounds Box;
  std::shared_ptr<const Sprite> Icon;
  std::shared_ptr<const RenderTexture> Texture;
  Color Tint;
};

// The layout's glyphs, which count from the corner. The layout lives as long as the list.
struct PaintedText {
  const TextLayout* Layout = nullptr;
  glm::vec2 Corner{0};
  Color Fill;
  // The outline runs around each letter and lies behind all letters.
  float OutlineWidth = 0;
  Color Outline{0, 0, 0, 0};
  // The outlined text once more, so far below, behind all.
  float ShadowDrop = 0;
  Color Shadow{0, 0, 0, 0};
};

struct PaintedShape {
  std::variant<PaintedSlab, PaintedPicture, PaintedText> What;
  // From the shape's own units to those of the canvas.
  glm::mat3x2 ToCanvas{1};
  float Alpha = 1;
  // How much of the colour is gone: 0 none, 1 all.
  float Greyness = 0;
  // Nothing of it is seen outside of this, in units of the canvas.
  std::optional<Bounds> Clip;
};

struct PaintedCanvas {
  // A canvas in the world faces the camera, so it stays flat and even on the screen, also with perspective.
  glm::mat3x2 ToPixels(const glm::mat4& worldToClip, const glm::vec2& screenSize) const;

  // From units of the canvas to pixels from the bottom left, or, for a canvas that stands in the world, to
  // the world's units.
  glm::mat4 Place{1};
  bool IsInWorld = false;
  // Fades all shapes together, on top of their own alpha.
  float Alpha = 1;

  // The shapes from back to front.
  std::vector<PaintedShape> Shapes;
  // A number that changes with the shapes. While it stays, what was made of them may be kept.
  uint64_t Revision = 0;
};

}  // namespace Engine
