#include "App/Client/World/ClientWorld.h"

#include "App/Client/Analytics/S_OneTimeReports.h"
#include "App/Client/World/ClientServices.h"
#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Map.h"
#include "App/Common/Services/DiContext.h"
#include "App/Common/Statistics/StatisticsContainers.h"
#include "App/Common/Systems/S_CleanUp.h"
#include "App/Common/Systems/SystemGroups.h"
#include "Engine/App/Application.h"

namespace Varnholt::Common {
class S_CompositeGameWorld;
}

namespace Varnholt::Client {
namespace {

// Hands the world to the managers once, as soon as the map is composed. A map that could not be composed has
// no hero.
class S_InitManagersWithCurrentData final : public Engine::System {
 public:
  using After = Engine::Systems<Common::S_CompositeGameWorld>;

 private:
  void OnCreate() override { Require<Common::C_CurrentMapConfig, Common::C_HeroTag>(); }
  void OnUpdate() override {
    HandOutWorld(GetWorld());
    SwitchOn(false);
  }
};

// Views and windows hear of the update's changes before they are shown.
class S_ChangesRegistryUpdateSystem final : public Engine::System {
  void OnUpdate() override { Common::ServicesOf(GetWorld()).Need<Common::ChangesManager>().FireAppended(); }
};

}  // namespace

std::unique_ptr<Engine::World> CreateClientWorld() {
  using namespace Common;
  auto world = std::make_unique<Engine::World>("ClientWorld", Engine::Application::Current().GetClock());
  BindClientServices(*world);
  CreateStatisticsContainers(*world);
  AddGroups<InitialGroup, PrepareGroup, ViewSpawnGroup, PreLogicGroup, CoreLogicGroup, PostLogicGroup,
            PreViewGroup, ViewGroup, CleanupGroup>(*world);
  AddSystems<InitialGroup, S_InitManagersWithCurrentData, S_OneTimeReports>(*world);
  AddSystems<PreViewGroup, S_ChangesRegistryUpdateSystem>(*world);
  AddSystems<CleanupGroup, S_UnregisterEntity>(*world);
  return world;
}

}  // namespace Varnholt::Client
