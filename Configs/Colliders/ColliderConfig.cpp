#include "Configs/Colliders/ColliderConfig.h"

#include "Engine/Records/Record.h"
#include "Vocabulary/EngineLoggerUtils.h"

namespace Varnholt::Common {

DESCRIBE(ColliderConfig, Type, Offset, Radius, Width, Height, Angle);
DESCRIBE(InteractionAreaConfig, Angle, DistanceFromObjectCenter, Radius, Visibility, AreaType);
DESCRIBE(CollidersConfig, Colliders, InteractionArea);

namespace {

glm::vec3 OnGround(glm::vec3 point) {
  point.y = 0;
  return point;
}

// An object that leans takes up the same ground.
C_Transform Upright(C_Transform object) {
  object.Rotation = glm::normalize(glm::quat(object.Rotation.w, 0, object.Rotation.y, 0));
  return object;
}

}  // namespace

ColliderData GetColliderData(const ColliderConfig& config, const C_Transform& object) {
  C_Transform place = Upright(object);
  place.Position = OnGround(place.TransformPoint(config.Offset));
  switch (config.Type) {
    case ColliderType::Circle: return {config.Type, place, config.Radius, 0};
    case ColliderType::Rect: return {config.Type, place.TurnedBy(config.Angle), config.Width, config.Height};
    case ColliderType::Sector: break;
  }
  EngineLoggerUtils::Error("Composite", "Colldier config has unknown type {}", Engine::EnumName(config.Type));
  return {};
}

ColliderData GetInteractionAreaColliderData(const C_Transform& object, const InteractionAreaConfig& area) {
  C_Transform place = Upright(object).TurnedBy(area.Angle);
  place.Position = OnGround(place.TransformPoint({0, 0, area.DistanceFromObjectCenter}));
  return {ColliderType::Circle, place, area.Radius, 0};
}

}  // namespace Varnholt::Common
