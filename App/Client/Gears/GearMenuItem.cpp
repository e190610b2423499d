#include "App/Adapter/SendToOtherSide.h"
#include "App/Client/Hud/MenuItem.h"
#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Shops.h"
#include "App/Common/Messages/GearMessages.h"
#include "App/Common/Services/DiContext.h"
#include "Engine/Ecs/World.h"
#include "Engine/Scene/ComponentClass.h"

namespace Varnholt::Client {

using namespace Common;

// Leads to the hero's gear, and is marked while there is some that the player has not looked at.
class GearMenuItem final : public MenuItem {
 public:
  static const Engine::Record& Description();

 private:
  void OnWorldSet(Engine::World& world) override {
    _world = world;
    _gears = world.SingleEntity<C_GearGeneralTag>();
    Subscriptions += ServicesOf(world).Need<ChangesManager>().Subscribe<C_NewGearsAvailable>(
        _gears, [this] { SetBadge(_world->IsEnabled<C_NewGearsAvailable>(_gears)); });
  }
  void OnClick() override {
    if (HasBadge()) {
      SetBadge(false);
      _world->Enable<C_NewGearsAvailable>(_gears, false);
      SendToOtherSide(*_world, NewGearsAvailableStatusNetworkMessage{false});
    }
    MenuItem::OnClick();
  }

  Engine::Ref<Engine::World> _world;
  Engine::Entity _gears;
};

DESCRIBE_COMPONENT_WITH(GearMenuItem, .Inherits<MenuItem>());

}  // namespace Varnholt::Client
