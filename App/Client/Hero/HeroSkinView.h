#pragma once

#include "Engine/Core/Signal.h"
#include "Engine/Motion/Animator.h"
#include "Engine/Motion/DissolveEffect.h"
#include "KW/Pooling/MonoPoolableObject.h"

namespace Varnholt::Client {

// What the hero looks like. The clips of the model tell it what happens in them.
class HeroSkinView final : public KW::MonoPoolableObject {
 public:
  static const Engine::Record& Description();

  Engine::Signal<> SwingStarted{"Hero swing"}, Hit{"Hero hit"}, Step{"Hero step"}, Swung{"Hero swing sound"};

  void OnDespawned() override;

  Engine::Animator& Animator() const { return *_animator; }
  Engine::DissolveEffect& Dissolve() const { return *_dissolve; }
  // The parent of what the hand holds.
  Engine::SceneObject& ToolParent() const { return *_toolParent; }

 private:
  void OnSwingStart() { SwingStarted.Publish(); }
  void OnHit() { Hit.Publish(); }
  void OnSwingSound() { Swung.Publish(); }
  void OnStep() { Step.Publish(); }
  void Ignore() {}

  Engine::Ref<Engine::Animator> _animator;
  Engine::Ref<Engine::DissolveEffect> _dissolve;
  Engine::Ref<Engine::SceneObject> _toolParent;
};

}  // namespace Varnholt::Client
