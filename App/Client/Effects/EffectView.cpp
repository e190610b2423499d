#include "App/Client/Effects/EffectView.h"

#include "Engine/Motion/ParticleEmitter.h"
#include "Engine/Motion/Tween.h"
#include "Engine/Scene/ComponentClass.h"
#include "KW/Pooling/PrefabPool.h"

namespace Varnholt::Client {

DESCRIBE_COMPONENT(EffectView);

void EffectView::Play(const Engine::Prefab& prefab, Engine::SceneObject& parent) {
  EffectView& effect = KW::PrefabPool::InstanceGlobal().Spawn<EffectView>(prefab, &parent);
  Engine::Sequence().Wait(effect.EffectDuration()).OnCompleted([&effect, binding = effect.Binding()] {
    if (binding) KW::PrefabPool::InstanceGlobal().Despawn(effect);
  });
}

double EffectView::EffectDuration() const {
  return Object().Find<Engine::ParticleEmitter>()->Duration();
}

}  // namespace Varnholt::Client
