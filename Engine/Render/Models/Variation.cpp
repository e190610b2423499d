/*
 * Makes repeating noise by hashing the corners of a grid cell and blending the four values.
 */
#include "Engine/Render/Models/Variation.h"

namespace Engine {
namespace {

float CellValue(int x, int y) {
  constexpr uint32_t Cycle = NoiseCycle;
  // Going unsigned before the remainder wraps negative cells too: -1 becomes 4294967295, and
  // modulo 64 that is 63, the neighbour of 0.
  uint32_t hash =
      static_cast<uint32_t>(x) % Cycle * 0x8DA6B343u ^ static_cast<uint32_t>(y) % Cycle * 0xD8163841u;
  hash = (hash ^ hash >> 13) * 0x5BD1E995u;
  return static_cast<float>((hash ^ hash >> 15) & 0xFFFF) / 65535.0f;
}

}  // namespace

float SmoothNoise(const glm::vec2& point) {
  const glm::vec2 cell = glm::floor(point);
  const glm::vec2 inside = glm::smoothstep(glm::vec2(0), glm::vec2(1), point - cell);
  const int x = static_cast<int>(cell.x);
  const int y = static_cast<int>(cell.y);
  return glm::mix(glm::mix(CellValue(x, y), CellValue(x + 1, y), inside.x),
                  glm::mix(CellValue(x, y + 1), CellValue(x + 1, y + 1), inside.x), inside.y);
}

}  // namespace Engine
