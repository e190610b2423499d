#pragma once

#include <glm/vec3.hpp>
#include <vector>

#include "Vocabulary/ColliderData.h"

namespace Engine {
class Record;
}

namespace Varnholt::Common {

// A shape on the ground beside its object. A circle has a radius, a rectangle width, height and angle.
struct ColliderConfig {
  static const Engine::Record& Description();

  ColliderType Type = ColliderType::Circle;
  glm::vec3 Offset{0};
  float Radius = 0;
  float Width = 0;
  float Height = 0;
  // Degrees about the vertical axis.
  float Angle = 0;
};

DESCRIBED_ENUM(InteractionAreaType, Blue = 0, Yellow = 1);

// The circle in which the hero uses an object.
struct InteractionAreaConfig {
  static const Engine::Record& Description();

  // Degrees about the vertical axis from the object's front.
  float Angle = 0;
  float DistanceFromObjectCenter = 0;
  float Radius = 0.75f;
  // Whether it is drawn on the ground.
  bool Visibility = false;
  InteractionAreaType AreaType = InteractionAreaType::Blue;
};

// The body of a kind of map object, and where the hero uses it.
struct CollidersConfig {
  static const Engine::Record& Description();

  std::vector<ColliderConfig> Colliders;
  InteractionAreaConfig InteractionArea;
};

// Moves and turns a shape of the design data to where its object stands.
ColliderData GetColliderData(const ColliderConfig& config, const C_Transform& object);
ColliderData GetInteractionAreaColliderData(const C_Transform& object, const InteractionAreaConfig& area);

}  // namespace Varnholt::Common
