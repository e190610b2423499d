#pragma once

#include "Engine/Motion/Tween.h"
#include "Engine/Scene/Component.h"

namespace Engine {
class Record;
class Slider;
class Text;
}  // namespace Engine

namespace Varnholt::Client {

// The health of a unit, over its head. What it has just lost stays to be seen for a moment.
//
// Prefabs: `HealthBar` for the hero, `MonsterHealthBar` with the level of the monster.
class HealthBar final : public Engine::Component {
 public:
  static const Engine::Record& Description();

  void SetData(float maxHealth, float health, int level = 0);
  void SetValue(float health);
  float CurrentValue() const;
  void SetBarVisibility(bool isVisible);
  // Each frame, once the unit has moved: the bar turns to the player.
  void OnUpdate();

 private:
  Engine::Ref<Engine::Slider> _health, _lostHealth;
  // Only bars that show a level have it.
  Engine::Ref<Engine::Text> _levelText;
  float _lossLingers = 0.3f;
  float _lossFades = 0.15f;
  Engine::Tween _loss;
};

}  // namespace Varnholt::Client
