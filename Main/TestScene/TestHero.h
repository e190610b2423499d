#pragma once

#include <glm/vec2.hpp>
#include <vector>

#include "Engine/Audio/AudioSource.h"
#include "Engine/Core/Signal.h"
#include "Engine/Motion/Animator.h"

namespace Varnholt {

// Stands beside the hero's animator: shows what he does, and hears what his clips tell.
class TestHero final : public Engine::Component {
 public:
  static const Engine::Record& Description();

  // When the axe meets the wood.
  Engine::Signal<> Hit{"Test hero"};

  // Places and directions on the ground.
  void Show(const glm::vec2& place, bool isWalking, bool isSwinging);
  void TurnTo(const glm::vec2& direction);

 private:
  void OnStep();
  void OnSwing() { _swing->Play(); }
  void OnHit() { Hit.Publish(); }
  void Ignore() {}

  Engine::Ref<Engine::Animator> _animator;
  Engine::Ref<Engine::AudioSource> _swing;
  std::vector<Engine::Ref<Engine::AudioSource>> _steps;
  size_t _stepCount = 0;
};

}  // namespace Varnholt
