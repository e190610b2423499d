#include "App/Client/Monsters/ProjectileView.h"

#include "App/Client/Effects/EffectView.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Scene/Prefab.h"
#include "KW/Pooling/PrefabPool.h"

namespace Varnholt::Client {

DESCRIBE_COMPONENT(ProjectileView, _muzzleFlare, _impact);

void ProjectileView::Start(const Common::C_Transform& place) {
  Follow(place);
  EffectView::PlayAt(*_muzzleFlare, place.Position, place.Rotation);
}

void ProjectileView::Follow(const Common::C_Transform& place) {
  Object().GetTransform().SetPosition(place.Position);
  Object().GetTransform().SetRotation(place.Rotation);
}

void ProjectileView::End() {
  // Splinters fly back to where the projectile came from.
  const Engine::Transform& place = Object().GetTransform();
  EffectView::PlayAt(*_impact, place.Position(), place.Rotation() * Common::RotationY(180));
  KW::PrefabPool::InstanceGlobal().Despawn(this);
}

}  // namespace Varnholt::Client
