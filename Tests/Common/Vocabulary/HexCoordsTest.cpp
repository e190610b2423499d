#include "Vocabulary/HexCoords.h"

#include <gmock/gmock.h>

#include <glm/geometric.hpp>
#include <limits>

namespace Varnholt::Common {

void PrintTo(HexCoords coords, std::ostream* out) {
  *out << coords.ToText();
}

namespace {

TEST(HexCoords, PackIntoOneNumber) {
  EXPECT_EQ(HexCoords(0, 0).ToId(), 0);
  EXPECT_EQ(HexCoords(1, 2).ToId(), (1 << 15) + 2);
  EXPECT_EQ(static_cast<uint32_t>(HexCoords(-1, 2).ToId()), (1u << 31) + (1u << 15) + 2);
  EXPECT_EQ(HexCoords(2, -1).ToId(), (1 << 30) + (2 << 15) + 1);
  for (const HexCoords coords :
       {HexCoords(0, 0), HexCoords(-1, 2), HexCoords(2, -1), HexCoords(-32767, -32767)})
    EXPECT_EQ(HexCoords::From(coords.ToId()), coords);
}

TEST(HexCoords, HaveAText) {
  EXPECT_EQ(HexCoords(3, -2).ToText(), "3_-2");
  EXPECT_EQ(HexCoords::From("3_-2"), HexCoords(3, -2));
  for (const char* const text : {"", "3", "3_4_5", "a_b", "3_", "3_4 ", "99999999999_1"}) {
    EXPECT_EQ(HexCoords::From(text), std::nullopt) << text;
  }
}

TEST(HexCoords, LieInColumnsOfWhichEverySecondIsShifted) {
  EXPECT_EQ(HexCoords(0, 0).ToFloat3(), glm::vec3(0, 0, 2.8708742f));
  EXPECT_EQ(HexCoords(1, 0).ToFloat3(), glm::vec3(4.9725f, 0, 0));
  EXPECT_EQ(HexCoords(1, 0).GetNeighbor(0), HexCoords(0, 0));
  EXPECT_EQ(HexCoords(2, 0).GetNeighbor(0), HexCoords(1, 1));
}

TEST(HexCoords, KnowTheirNeighbours) {
  for (const HexCoords hex : {HexCoords(0, 0), HexCoords(-3, 4)}) {
    for (int side = 0; side < 6; ++side) {
      const HexCoords neighbour = hex.GetNeighbor(side);
      EXPECT_NEAR(glm::distance(hex.ToFloat3(), neighbour.ToFloat3()), 5.7417f, 1e-3f);
      EXPECT_EQ(hex.GetNeighborIndex(neighbour), side);
      EXPECT_EQ(neighbour.GetNeighborIndex(hex), 5 - side);
    }
  }
  EXPECT_THROW(HexCoords(0, 0).GetNeighborIndex({0, 2}), std::runtime_error);
}

TEST(HexCoords, AreFoundUnderAPoint) {
  const std::vector<std::pair<glm::vec3, HexCoords>> points{
      {{3, 0, 2.8708742f}, {0, 0}}, {{3, 0, 4}, {1, 1}}, {{2, 0, 0.1f}, {1, 0}}, {{-4, 7, -9}, {-1, -2}}};
  for (const auto& [point, hex] : points) EXPECT_EQ(HexCoords::FromPoint(point), hex) << point.x;
  for (int x = -3; x <= 3; ++x) {
    for (int y = -3; y <= 3; ++y)
      EXPECT_EQ(HexCoords::FromPoint(HexCoords(x, y).ToFloat3()), HexCoords(x, y));
  }
  HexCoords::FromPoint(glm::vec3(std::numeric_limits<float>::infinity()));
}

// Whatever the point, no other hex is closer.
TEST(HexCoords, AreTheNearestToTheirPoints) {
  for (float x = -8; x < 8; x += 0.37f) {
    for (float z = -8; z < 8; z += 0.37f) {
      const glm::vec3 point(x, 0, z);
      const HexCoords hex = HexCoords::FromPoint(point);
      for (const HexCoords other : hex.GetNeighbours()) {
        EXPECT_LE(glm::distance(point, hex.ToFloat3()), glm::distance(point, other.ToFloat3()) + 1e-3f)
            << x << " " << z;
      }
    }
  }
}

}  // namespace
}  // namespace Varnholt::Common
