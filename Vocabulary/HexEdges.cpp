#include "Vocabulary/HexEdges.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>
#include <glm/gtx/norm.hpp>
#include <glm/trigonometric.hpp>

#include "Vocabulary/ColliderOverlaps.h"
#include "Vocabulary/HexGrid.h"

namespace Varnholt::Common {

namespace {

using namespace HexGrid;

// z = Slope * x + Height
struct Line {
  float Slope;
  float Height;
};

constexpr std::array<Line, 6> CoeffsForEdgeLines{{{EdgeSlope, RowSpacing},
                                                  {0, InnerRadius},
                                                  {-EdgeSlope, RowSpacing},
                                                  {-EdgeSlope, -RowSpacing},
                                                  {0, -InnerRadius},
                                                  {EdgeSlope, -RowSpacing}}};

// The two sides that a point in each sixth of the hex faces, clockwise from the top.
constexpr std::array<std::array<int, 2>, 6> HexSegmentToEdges{
    {{1, 2}, {2, 5}, {5, 4}, {4, 3}, {3, 0}, {0, 1}}};

const Line& LineOf(int edge) {
  return CoeffsForEdgeLines.at(static_cast<size_t>(edge));
}

glm::vec3 FootOnLine(const Line& line, const glm::vec3& point) {
  if (line.Slope == 0) return {point.x, 0, line.Height};
  const float x = (point.z + point.x / line.Slope - line.Height) / (line.Slope + 1 / line.Slope);
  return {x, 0, point.z - (x - point.x) / line.Slope};
}

}  // namespace

std::array<int, 2> GetFacedEdges(const glm::vec3& local) {
  const float length = glm::length(local);
  const float angle = length > 0 ? glm::degrees(std::acos(std::clamp(local.z / length, -1.0f, 1.0f))) : 0.0f;
  const int segment = static_cast<int>(angle / 60);
  return HexSegmentToEdges[static_cast<size_t>(local.x < 0 ? 5 - segment : segment)];
}

bool IsCircleWithinInnerHexRadius(HexCoords hex, const glm::vec3& center, float radius) {
  const float room = InnerRadius - radius;
  return glm::distance2(center, hex.ToFloat3()) < room * room;
}

bool DoesCircleOverlapHexEdge(int edge, const glm::vec3& local, float radius) {
  const Line& line = LineOf(edge);
  const float above = line.Slope * local.x - local.z + line.Height;
  return above * above / (line.Slope * line.Slope + 1) < radius * radius;
}

glm::vec3 GetCorrectedCircleCenterForEdge(int edge, const glm::vec3& local, float radius) {
  const glm::vec3 foot = FootOnLine(LineOf(edge), local);
  const glm::vec3 away = local - foot;
  const float distance = glm::length(away);
  return distance > 1e-5f ? foot + (radius + RoundingErrorProtection) * away / distance : foot;
}

}  // namespace Varnholt::Common
