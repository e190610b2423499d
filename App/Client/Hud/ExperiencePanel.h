#pragma once

#include <vector>

#include "App/Client/Ui/IUIView.h"
#include "Engine/Core/Subscription.h"
#include "Engine/Scene/Component.h"
#include "Vocabulary/EnumTypes.h"

namespace Engine {
class Record;
class SceneObject;
class Slider;
class Text;
}  // namespace Engine

namespace Varnholt::Client {

class Confetti;

// The hero's level, and how far it is to the next one.
class ExperiencePanel final : public Engine::Component, public IUIView {
 public:
  static const Engine::Record& Description();

  void SetWorld(Engine::World& world) override;
  void Reset() override { _subscriptions.Clear(); }

  Engine::SceneObject& ExpBar() const;

 private:
  void OnAmountChanged(Common::ItemType type, int amount);
  void SetLevel(int level);
  void SetExperience(int experience);
  void ShowExperience();

  Engine::Ref<Engine::SceneObject> _levelShield;
  Engine::Ref<Engine::Text> _levelText;
  Engine::Ref<Confetti> _confetti;
  Engine::Ref<Engine::Slider> _expSlider;
  Engine::Ref<Engine::Text> _experience;
  float _fillingTime = 0.3f;

  int _shownExperience = 0;
  // How much experience each level takes.
  const std::vector<int>* _expLevels = nullptr;
  Engine::Subscriptions _subscriptions;
};

}  // namespace Varnholt::Client
