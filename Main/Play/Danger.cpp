#include "Main/Play/Danger.h"

#include <cmath>
#include <glm/geometric.hpp>

#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Lockables.h"
#include "App/Common/Components/Units.h"
#include "Configs/Monsters/MonsterConfig.h"
#include "Engine/Ecs/World.h"
#include "Main/Play/StickHand.h"

namespace Varnholt {

using namespace Common;

namespace {

// The radius of the hero's body, and what a careful player adds to it.
constexpr float Margin = 0.8f;
// The hero gets out of a longer reach sideways.
constexpr float LongReach = 3;

struct Threat {
  glm::vec2 ToHero{0}, Forward{0};
  float Reach = 0, Angle = 360;

  float Aside() const { return Forward.x * ToHero.y - Forward.y * ToHero.x; }
  glm::vec2 WayAside() const {
    const float side = Aside() < 0 ? -1.0f : 1.0f;
    return glm::vec2(-Forward.y, Forward.x) * side;
  }
  bool IsBefore() const {
    const float angle = glm::degrees(std::atan2(std::abs(Aside()), glm::dot(Forward, ToHero)));
    return angle < Angle / 2 + glm::degrees(std::atan2(Margin, glm::length(ToHero)));
  }
};

std::optional<glm::vec2> Flee(const Threat& threat) {
  if (threat.ToHero == glm::vec2(0) || glm::length(threat.ToHero) > threat.Reach + Margin) return {};
  if (!threat.IsBefore()) return {};
  return threat.Reach > LongReach ? threat.WayAside() : glm::normalize(threat.ToHero);
}

bool IsAttacking(UnitState state) {
  return state == UnitState::Attack || state == UnitState::Aim || state == UnitState::TargetLocked;
}

Threat ThreatOf(Engine::World& world, Engine::Entity monster, const glm::vec2& toHero) {
  const MonsterTypeConfig& type = *world.At<C_MonsterTypeConfig>(monster).TypeConfig;
  const glm::vec2 forward = Ground(world.At<C_Transform>(monster).Rotation * glm::vec3(0, 0, 1));
  if (world.Has<C_RangeMonsterTag>(monster))
    return {toHero, forward, type.RangedAttackConfig->ProjectileConfig.FlyDistance, 0};
  return {toHero, forward, type.AttackConfig.HitDistance,
          world.Has<C_Caster>(monster) ? 360 : type.AttackConfig.HitAngle};
}

}  // namespace

std::optional<glm::vec2> FindWayOutOfDanger(Engine::World& client) {
  const glm::vec2 hero = Ground(client.At<C_Transform>(client.SingleEntity<C_HeroTag>()).Position);
  for (auto [monster, state, place] :
       client.Query<const C_UnitState, const C_Transform>().With<C_MonsterTag, C_IsAlive>()) {
    if (!IsAttacking(state.State)) continue;
    if (const auto way = Flee(ThreatOf(client, monster, hero - Ground(place.Position)))) return way;
  }
  for (auto [cloud, effect, place] : client.Query<const C_CastedEffect, const C_Transform>()) {
    if (const auto way = Flee({hero - Ground(place.Position), {0, 1}, effect.CastRadius})) return way;
  }
  return {};
}

}  // namespace Varnholt
