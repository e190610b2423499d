#pragma once

#include "KW/Pooling/MonoPoolableObject.h"

namespace Engine {
class Prefab;
class SceneObject;
}  // namespace Engine

namespace Varnholt::Client {

// A burst of particles that comes from the pool and goes back when it is over. It stands beside its emitter.
class EffectView final : public KW::MonoPoolableObject {
 public:
  static const Engine::Record& Description();

  // At the parent's place. The prefab must have an EffectView at its root.
  static void Play(const Engine::Prefab& prefab, Engine::SceneObject& parent);

  double EffectDuration() const;
};

}  // namespace Varnholt::Client
