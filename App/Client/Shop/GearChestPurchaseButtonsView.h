#pragma once

#include "App/Common/Messages/ShopMessages.h"
#include "Engine/Core/Subscription.h"
#include "Engine/Ecs/World.h"
#include "Engine/Scene/Component.h"

namespace Varnholt::Client {

class PriceButtonView;

// How the hero opens a chest of gear now: for free when it is time, else with a key, else for its price.
Common::GearChestOpenWayType GetGearChestOpenWay(Engine::World& world, Engine::Entity chest);

// Opens a chest of gear. Stands beside a PriceButtonView, which says what that takes.
class GearChestPurchaseButtonsView final : public Engine::Component {
 public:
  static const Engine::Record& Description();

  void Setup(Engine::World& world, Engine::Entity chest);

 private:
  void OnCreated() override;
  void OnFrame() override;
  void Press();

  Engine::Ref<PriceButtonView> _button;

  Engine::Ref<Engine::World> _world;
  Engine::Entity _chest;
  Engine::Subscription _clicks;
};

}  // namespace Varnholt::Client
