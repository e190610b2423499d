#pragma once

#include "Vocabulary/C_Transform.h"
#include "Vocabulary/HexCoords.h"

namespace Engine {
class Record;
}

namespace Varnholt::Common {

// Where something stands on its map.
struct PlacementConfig {
  static const Engine::Record& Description();

  HexCoords Coords;
  // From the middle of the hex.
  glm::vec3 Offset{0};
  // Degrees about the vertical axis.
  float Angle = 0;
  // Degrees that it leans to its front and to its left.
  float Pitch = 0;
  float Roll = 0;

  glm::vec3 Position() const { return Coords.ToFloat3() + Offset; }
  glm::quat Rotation() const;
  C_Transform Transform() const { return {Position(), 1, Rotation()}; }
};

}  // namespace Varnholt::Common
