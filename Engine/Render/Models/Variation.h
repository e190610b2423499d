#pragma once

#include <glm/vec2.hpp>

#include "Engine/Core/Random.h"
#include "Engine/Render/Models/Mesh.h"

namespace Engine {

// After this many units the noise begins again.
constexpr int NoiseCycle = 64;
// Smooth noise from 0 to 1 with one cell for each unit.
float SmoothNoise(const glm::vec2& point);

// A number from -1 to 1.
inline float Spread(Random& chance) {
  return chance.Range(-1.0f, 1.0f);
}

// No two facets of dead matter have quite the same colour.
inline Paint Vary(const Paint& paint, Random& chance) {
  return paint.Brighter(1 + 0.025f * Spread(chance));
}

}  // namespace Engine
