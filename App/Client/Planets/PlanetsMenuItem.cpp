#include "App/Client/Hud/MenuItem.h"
#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Features.h"
#include "Engine/Ecs/World.h"
#include "Engine/Scene/ComponentClass.h"

namespace Varnholt::Client {
namespace {

using namespace Common;

// The button of the planets. It is there as soon as the hero can travel to another planet.
class PlanetsMenuItem final : public MenuItem {
 public:
  static const Engine::Record& Description();

 private:
  void OnWorldSet(Engine::World& world) override {
    _world = world;
    auto& changes = ManagerFactory::Get<ChangesManager>();
    for (auto [planet, progress] : world.Query<const C_PlanetProgress>()) {
      Subscriptions += changes.SubscribeWithoutInvoke<C_PlanetProgress>(planet, [this] { Show(); });
    }
    Show();
  }

  void Show() {
    int reached = 0;
    for (auto [planet, progress] : _world->Query<const C_PlanetProgress>()) reached += progress.IsActive;
    SetShown(reached > 1);
  }

  Engine::Ref<Engine::World> _world;
};

DESCRIBE_COMPONENT_WITH(PlanetsMenuItem, .Inherits<MenuItem>());

}  // namespace
}  // namespace Varnholt::Client
