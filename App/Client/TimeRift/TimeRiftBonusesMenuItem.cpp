#include "App/Client/Hud/MenuItem.h"
#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Features.h"
#include "Engine/Ecs/World.h"
#include "Engine/Scene/ComponentClass.h"

namespace Varnholt::Client {
namespace {

using namespace Common;

// There once the time rift is.
class TimeRiftBonusesMenuItem final : public MenuItem {
 public:
  static const Engine::Record& Description();

 private:
  void OnWorldSet(Engine::World& world) override {
    Subscriptions += ManagerFactory::Get<ChangesManager>().Subscribe<C_TimeRiftFeatureData>(
        world.SingleEntity<C_TimeRiftTag>(),
        [this, &world] { SetShown(world.Single<C_TimeRiftFeatureData>().IsEnabled); });
  }
};

DESCRIBE_COMPONENT_WITH(TimeRiftBonusesMenuItem, .Inherits<MenuItem>());

}  // namespace
}  // namespace Varnholt::Client
