#include "App/Client/Monsters/MonsterWarning.h"

#include <cmath>
#include <glm/geometric.hpp>

#include "App/Client/Monsters/MonsterView.h"
#include "Configs/Monsters/MonsterTypeConfig.h"
#include "Engine/Render/Effects/Mark.h"
#include "Engine/Scene/SceneObject.h"

namespace Varnholt::Client {

using namespace Common;

namespace {

// How far from the monster the hero is hurt.
float ReachOf(const MonsterTypeConfig& type) {
  // A blow counts as soon as it touches him.
  constexpr float Touch = 0.4f;
  switch (type.AttackType) {
    case MonsterAttackType::Ranged: return type.RangedAttackConfig->ProjectileConfig.FlyDistance;
    case MonsterAttackType::Melee: return type.AttackConfig.HitDistance + Touch;
    default: return type.AttackConfig.HitDistance;
  }
}

void FitTime(Engine::GroundRing& ring, const RangedAttackConfig& attack) {
  // From the end of the wait until the shot has left the hand.
  constexpr float ThrowTime = 0.15f;
  ring.FillTime = attack.AimTime + attack.TargetLockTime + ThrowTime;
}

// A whole ring lies ahead of the monster. Where the blow also hits what is beside it, a fan around it tells
// so.
void FitAngle(Engine::GroundRing& ring, float angle) {
  constexpr float Whole = 360, WidestAhead = 90;
  const bool isWhole = ring.Angle == Whole;
  if (isWhole && angle <= WidestAhead) return;
  if (isWhole) ring.Object().GetTransform().SetLocalPosition(glm::vec3(0));
  ring.Angle = angle;
}

void FitReach(Engine::GroundRing& ring, const glm::vec3& monster, float reach) {
  // So much is left to the eye of who drew it.
  constexpr float Tolerance = 0.1f;
  Engine::Transform& place = ring.Object().GetTransform();
  const float change = reach / (glm::distance(place.Position(), monster) + ring.Radius * place.Scale().x);
  if (std::abs(change - 1) < Tolerance) return;
  place.SetLocalPosition(place.LocalPosition() * change);
  place.SetLocalScale(place.LocalScale() * change);
}

}  // namespace

void FitWarning(const MonsterView& view, const MonsterTypeConfig& type) {
  Engine::GroundRing* const ring = view.WarningRing();
  if (!ring) return;
  if (type.AttackType == MonsterAttackType::Ranged) {
    FitTime(*ring, *type.RangedAttackConfig);
  } else if (type.AttackType != MonsterAttackType::Cast) {
    FitAngle(*ring, type.AttackConfig.HitAngle);
  }
  FitReach(*ring, view.Object().GetTransform().Position(), ReachOf(type));
}

}  // namespace Varnholt::Client
