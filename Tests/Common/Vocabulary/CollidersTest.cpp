#include "Vocabulary/ColliderOverlaps.h"

#include <gmock/gmock.h>

#include <glm/gtx/norm.hpp>

#include "Configs/Colliders/ColliderConfig.h"
#include "Configs/Maps/PlacementConfig.h"

namespace Varnholt::Common {
namespace {

MATCHER_P(IsNear, expected, "") {
  return glm::distance2(arg, glm::vec3(expected)) < 1e-8f;
}

const C_Transform FacingForward{.Position = {10, 0, 10}};

TEST(Colliders, StandBesideTheirObject) {
  const ColliderData circle = GetColliderData({.Offset = {1, 2, 0}, .Radius = 3}, FacingForward);
  EXPECT_THAT(circle.Transform.Position, IsNear(glm::vec3(11, 0, 10)));
  EXPECT_EQ(circle.WidthOrRadius, 3);

  const ColliderData rect =
      GetColliderData({.Type = ColliderType::Rect, .Width = 4, .Height = 1, .Angle = 90}, FacingForward);
  EXPECT_TRUE(IsPointInRect({10, 0, 11.9f}, rect));
  EXPECT_FALSE(IsPointInRect({11.9f, 0, 10}, rect));

  // A fallen tree blocks the same ground.
  const PlacementConfig fallen{.Angle = 90, .Pitch = 90};
  const ColliderData trunk = GetColliderData({.Offset = {0, 0, 2}}, fallen.Transform());
  EXPECT_THAT(trunk.Transform.Position - fallen.Position(), IsNear(glm::vec3(2, 0, 0)));
  EXPECT_THAT(fallen.Rotation() * glm::vec3(0, 1, 0), IsNear(glm::vec3(1, 0, 0)));

  const ColliderData area = GetInteractionAreaColliderData(FacingForward.TurnedBy(90),
                                                           {.DistanceFromObjectCenter = 2, .Radius = 0.5f});
  EXPECT_THAT(area.Transform.Position, IsNear(glm::vec3(12, 0, 10)));
}

TEST(Colliders, PushCirclesOut) {
  const ColliderData circle{ColliderType::Circle, {}, 1, 0};
  const ColliderData rect{ColliderType::Rect, {}, 4, 2};
  const std::vector<std::tuple<ColliderData, glm::vec3, std::optional<glm::vec3>>> cases{
      {circle, {0.3f, 0, 0.4f}, glm::vec3(0.9f, 0, 1.2f)},
      {circle, {1.5f, 0, 0}, std::nullopt},
      // A point inside leaves through the nearest side, also if it lies on that side.
      {rect, {-1.8f, 0, 0.1f}, glm::vec3(-2.5f, 0, 0.1f)},
      {rect, {0.5f, 0, 0.9f}, glm::vec3(0.5f, 0, 1.5f)},
      {rect, {0.5f, 0, -1}, glm::vec3(0.5f, 0, -1.5f)},
      // A point outside moves away from the side or the corner, with a margin.
      {rect, {0.5f, 0, 1.2f}, glm::vec3(0.5f, 0, 1.501f)},
      {rect, {2.3f, 0, -0.5f}, glm::vec3(2.501f, 0, -0.5f)},
      {rect, {2.4f, 0, 1.4f}, std::nullopt},
      {rect, {2.03f, 0, 1.04f}, glm::vec3(2 + 0.6f * 0.501f, 0, 1 + 0.8f * 0.501f)},
      {{ColliderType::Sector, {}, 9, 90}, {0, 0, 1}, std::nullopt},
  };
  for (const auto& [collider, center, result] : cases) {
    const std::optional<glm::vec3> pushed = PushOut(center, 0.5f, collider);
    ASSERT_EQ(pushed.has_value(), result.has_value()) << center.x << " " << center.z;
    EXPECT_THAT(pushed.value_or(center), IsNear(result.value_or(center))) << center.x << " " << center.z;
  }
}

}  // namespace
}  // namespace Varnholt::Common
