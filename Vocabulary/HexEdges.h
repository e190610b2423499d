#pragma once

#include <glm/vec3.hpp>

#include "Vocabulary/HexCoords.h"

// The sides of a hex as lines without end, for circles that must stay inside. Sides are numbered like
// neighbours; local points count from the middle of the hex.
namespace Varnholt::Common {

// The two sides that the point faces.
std::array<int, 2> GetFacedEdges(const glm::vec3& local);

// Whether the circle stays clear of all sides.
bool IsCircleWithinInnerHexRadius(HexCoords hex, const glm::vec3& center, float radius);
bool DoesCircleOverlapHexEdge(int edge, const glm::vec3& local, float radius);
// The local centre moved off the edge, on the side where it was.
glm::vec3 GetCorrectedCircleCenterForEdge(int edge, const glm::vec3& local, float radius);

}  // namespace Varnholt::Common
