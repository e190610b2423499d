#include "App/Client/Hud/MenuItem.h"
#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Bonuses.h"
#include "Engine/Ecs/World.h"
#include "Engine/Scene/ComponentClass.h"

namespace Varnholt::Client {
namespace {

using namespace Common;

// Offers to gather twice as much, as soon as the hero may.
class DoubleGatherPanelView final : public MenuItem {
 public:
  static const Engine::Record& Description();

 private:
  void OnWorldSet(Engine::World& world) override {
    Subscriptions += ManagerFactory::Get<ChangesManager>().Subscribe<C_DoubleGatherFeature>(
        world.SingleEntity<C_DoubleGatherFeature>(),
        [this, &world] { SetShown(world.Single<C_DoubleGatherFeature>().IsAvailable); });
  }
};

DESCRIBE_COMPONENT_WITH(DoubleGatherPanelView, .Inherits<MenuItem>());

}  // namespace
}  // namespace Varnholt::Client
