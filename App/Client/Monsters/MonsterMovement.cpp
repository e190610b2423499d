#include <glm/geometric.hpp>

#include "App/Client/Hexes/Walking.h"
#include "App/Client/Hexes/WayRound.h"
#include "App/Client/Monsters/MonsterRules.h"
#include "App/Common/Components/Colliders.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Units.h"
#include "App/Common/Components/Values.h"
#include "App/Common/Systems/SystemGroups.h"
#include "Engine/Core/Clock.h"
#include "Engine/Scene/Transform.h"

namespace Varnholt::Client {

using namespace Common;

namespace {

// Leads a monster past what stands between it and its target.
struct C_WayRound {
  // The next place is the last one of the list.
  std::vector<glm::vec3> Places;
  // Where the target was when the monster set out.
  glm::vec3 Target{0};
  // In game time.
  double NextSearch = 0;
};

class S_MovingUnits final : public Engine::System {
  void OnUpdate() override {
    Engine::World& world = GetWorld();
    for (auto [monster, speed, target, transform, type] :
         world.Query<const C_MoveSpeed, const C_TargetPosition, C_Transform, const C_MonsterTypeConfig>()
             .With<C_MonsterTag, C_IsAlive>()) {
      const glm::vec3 next = FindNextPlace(monster, target.Position);
      const glm::vec3 way(next.x - transform.Position.x, 0, next.z - transform.Position.z);
      if (way == glm::vec3(0)) continue;
      if (type.TypeConfig->RotationSpeed > 0)
        transform.Rotation = Engine::LookRotation(way).value_or(transform.Rotation);
      if (!world.Has<C_MovableUnitTag>(monster)) continue;
      // The monster never steps beyond its target, or it would dance around it.
      const float step = std::min(speed.Value * static_cast<float>(GetClock().FrameTime()), glm::length(way));
      const glm::vec3 direction = glm::normalize(way), start = transform.Position;
      const glm::vec3 place = Walk(world, monster, start, direction * step);
      MoveTo(monster, place);
      if (glm::dot(place - start, direction) < step / 4) GoRound(monster, target.Position);
    }
  }

  glm::vec3 FindNextPlace(Engine::Entity monster, const glm::vec3& target) {
    constexpr float Near = 0.1f, Moved = 1;
    C_WayRound* const round = GetWorld().Get<C_WayRound>(monster);
    if (!round) return target;
    if (glm::distance(round->Target, target) > Moved) round->Places.clear();
    const glm::vec3& place = GetWorld().At<C_Transform>(monster).Position;
    while (!round->Places.empty() && glm::distance(round->Places.back(), place) < Near)
      round->Places.pop_back();
    return round->Places.empty() ? target : round->Places.back();
  }

  void GoRound(Engine::Entity monster, const glm::vec3& target) {
    constexpr double TimeBetweenSearches = 1;
    Engine::World& world = GetWorld();
    if (!world.Has<C_WayRound>(monster)) world.Add<C_WayRound>(monster, {});
    C_WayRound& round = world.At<C_WayRound>(monster);
    const double now = GetClock().GameTime();
    if (now < round.NextSearch) return;
    round = {FindWayRound(world, monster, world.At<C_Transform>(monster).Position, target, ReachOf(monster)),
             target, now + TimeBetweenSearches};
  }

  // How near the monster has to come. On its way home it goes to its very place.
  float ReachOf(Engine::Entity monster) const {
    Engine::World& world = GetWorld();
    if (world.At<C_UnitState>(monster).State == UnitState::Returning) return 0;
    const ColliderData& hero = world.At<CS_Collider>(world.SingleEntity<C_HeroTag>()).at(0).Collider;
    return world.At<C_MonsterTypeConfig>(monster).TypeConfig->AttackDistance + hero.WidthOrRadius;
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
