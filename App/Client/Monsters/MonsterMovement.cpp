#include <glm/geometric.hpp>

#include "App/Client/Hexes/Walking.h"
#include "App/Client/Monsters/MonsterRules.h"
#include "App/Common/Components/Colliders.h"
#include "App/Common/Components/Units.h"
#include "App/Common/Components/Values.h"
#include "App/Common/Systems/SystemGroups.h"
#include "Engine/Core/Clock.h"
#include "Engine/Scene/Transform.h"

namespace Varnholt::Client {

using namespace Common;

namespace {

class S_MovingUnits final : public Engine::System {
  void OnUpdate() override {
    Engine::World& world = GetWorld();
    for (auto [monster, speed, target, transform, type] :
         world.Query<const C_MoveSpeed, const C_TargetPosition, C_Transform, const C_MonsterTypeConfig>()
             .With<C_MonsterTag, C_IsAlive>()) {
      const glm::vec3 way(target.Position.x - transform.Position.x, 0, target.Position.z - transform.Position.z);
      if (way == glm::vec3(0)) continue;
      if (type.TypeConfig->RotationSpeed > 0)
        transform.Rotation = Engine::LookRotation(way).value_or(transform.Rotation);
      if (!world.Has<C_MovableUnitTag>(monster)) continue;
      // Not beyond the target, or it would dance around it.
      const float step = std::min(speed.Value * static_cast<float>(GetClock().FrameTime()), glm::length(way));
      glm::vec3 wanted = transform.Position + glm::normalize(way) * step;
      wanted.y = 0;
      if (const std::optional<glm::vec3> place = TakeStep(world, monster, transform.Position, wanted))
        MoveTo(monster, *place);
    }
  }

  void MoveTo(Engine::Entity monster, const glm::vec3& place) {
    C_Transform& transform = GetWorld().At<C_Transform>(monster);
    transform.Position = place;
    for (CS_Collider& body : GetWorld().At<CS_Collider>(monster)) body.Collider.Transform.Position = place;
    if (auto* const zones = GetWorld().Get<CS_InteractableColliders>(monster)) {
      for (CS_InteractableColliders& zone : *zones) {
        zone.Collider.Transform.Position = place;
        zone.Collider.Transform.Rotation = transform.Rotation;
      }
    }
  }
};

}  // namespace

void AddMonsterMovement(Engine::World& world) {
  AddSystems<ViewGroup, S_MovingUnits>(world);
}

}  // namespace Varnholt::Client
