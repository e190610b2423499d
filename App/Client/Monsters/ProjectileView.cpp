#include "App/Client/Monsters/ProjectileView.h"

#include "App/Client/Effects/EffectView.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Scene/Prefab.h"
#include "KW/Pooling/PrefabPool.h"

namespace Varnholt::Client {

DESCRIBE_COMPONENT(ProjectileView, _muzzleFlare, _impact);

void ProjectileView::Start(const Common::C_Transform& place) {
  Follow(place);
  EffectView::PlayAt(*_muzzleFlare, place.Position);
}

void ProjectileView::Follow(const Common::C_Transform& place) {
  Object().GetTransform().SetPosition(place.Position);
  Object().GetTransform().SetRotation(place.Rotation);
}

void ProjectileView::End() {
  EffectView::PlayAt(*_impact, Object().GetTransform().Position());
  KW::PrefabPool::InstanceGlobal().Despawn(this);
}

}  // namespace Varnholt::Client
