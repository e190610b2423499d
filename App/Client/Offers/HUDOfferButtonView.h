#pragma once

#include "Engine/Core/Subscription.h"
#include "Engine/Ecs/World.h"
#include "Engine/Scene/Component.h"

namespace Engine {
class Button;
class Image;
class Record;
}  // namespace Engine

namespace Varnholt::Client {

class TimerPanelView;

// The picture of a running offer in the HUD, with the time that it lasts. A tap tells more.
class HUDOfferButtonView final : public Engine::Component {
 public:
  static const Engine::Record& Description();

  void SetData(Engine::World& world, Engine::Entity offer);
  Engine::Entity Offer() const { return _offer; }

 private:
  void OnCreated() override;
  void OnFrame() override;

  Engine::Ref<Engine::Button> _clickButton;
  Engine::Ref<Engine::Image> _icon;
  Engine::Ref<TimerPanelView> _timerPanel;

  Engine::Ref<Engine::World> _world;
  Engine::Entity _offer;
  Engine::Subscription _clicks;
};

}  // namespace Varnholt::Client
