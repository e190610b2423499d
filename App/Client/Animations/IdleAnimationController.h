#pragma once

#include <vector>

#include "Engine/Motion/Routine.h"
#include "Engine/Scene/Component.h"

namespace Engine {
class Animator;
class Record;
}  // namespace Engine

namespace Varnholt::Client {

// Has its animators change what they do now and then, so that what stands about seems alive.
class IdleAnimationController final : public Engine::Component {
 public:
  static const Engine::Record& Description();

 private:
  void OnEnabled() override { Engine::StartRoutine(Object(), ChangeAnimations()); }
  Engine::Routine ChangeAnimations();

  std::vector<Engine::Ref<Engine::Animator>> _animators;
  // Seconds from one change to the next.
  float _shortestPeriod = 5;
  float _longestPeriod = 5;
};

}  // namespace Varnholt::Client
