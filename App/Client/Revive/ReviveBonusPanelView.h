#pragma once

#include "App/Client/Ui/IUIView.h"
#include "Engine/Core/Subscription.h"
#include "Engine/Ecs/World.h"
#include "Engine/Scene/Component.h"

namespace Engine {
class Image;
class Text;
}  // namespace Engine

namespace Varnholt::Client {

// How much stronger the hero is since he got up, and for how long. Seen only while he is.
class ReviveBonusPanelView final : public Engine::Component, public IUIView {
 public:
  static const Engine::Record& Description();

  void SetWorld(Engine::World& world) override;
  void Reset() override;

 private:
  void OnFrame() override;
  void ShowBonus();

  Engine::Ref<Engine::SceneObject> _panel;
  Engine::Ref<Engine::Image> _icon;
  Engine::Ref<Engine::Text> _value, _time;

  Engine::Ref<Engine::World> _world;
  Engine::Subscription _changes;
};

}  // namespace Varnholt::Client
