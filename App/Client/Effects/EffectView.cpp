#include "App/Client/Effects/EffectView.h"

#include "Engine/Motion/ParticleEmitter.h"
#include "Engine/Motion/Tween.h"
#include "Engine/Scene/ComponentClass.h"
#include "KW/Pooling/PrefabPool.h"

namespace Varnholt::Client {

DESCRIBE_COMPONENT(EffectView);

void EffectView::Play(const Engine::Prefab& prefab, Engine::SceneObject& parent) {
  EffectView& effect = KW::PrefabPool::InstanceGlobal().Spawn<EffectView>(prefab, &parent);
  // The pool may give an effect that was played elsewhere before.
  effect.Object().GetTransform().SetLocalPosition({0, 0, 0});
  effect.Object().GetTransform().SetLocalAngles({0, 0, 0});
  effect.DespawnAtEnd();
}

void EffectView::PlayAt(const Engine::Prefab& prefab, const glm::vec3& position, const glm::quat& rotation) {
  EffectView& effect = KW::PrefabPool::InstanceGlobal().Spawn<EffectView>(prefab);
  effect.Object().GetTransform().SetPosition(position);
  effect.Object().GetTransform().SetRotation(rotation);
  effect.DespawnAtEnd();
}

void EffectView::DespawnAtEnd() {
  Engine::Sequence().Wait(EffectDuration()).OnCompleted([this, binding = Binding()] {
    if (binding) KW::PrefabPool::InstanceGlobal().Despawn(this);
  });
}

double EffectView::EffectDuration() const {
  return Object().Find<Engine::ParticleEmitter>()->Duration();
}

}  // namespace Varnholt::Client
