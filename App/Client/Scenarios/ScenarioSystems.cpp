#include "App/Client/Scenarios/ScenarioSystems.h"

#include "App/Client/Scenarios/ScenarioManager.h"
#include "App/Client/Scenarios/ScenarioTemplates.h"
#include "App/Common/Components/Map.h"
#include "App/Common/Messages/ScenarioMessages.h"
#include "App/Common/Systems/S_MessageBase.h"
#include "App/Common/Systems/SystemGroups.h"
#include "Configs/Maps/MapConfig.h"

namespace Varnholt::Client {

using namespace Common;

class S_GameInput;
class S_HeroMove;

namespace {

ScenarioManager& Scenes(Engine::World& world) {
  return ServicesOf(world).Need<ScenarioManager>();
}

// Where a scene leads the hero, the stick does not count.
class S_Scenarios final : public S_MessageBase {
 public:
  using After = Engine::Systems<S_GameInput>;
  using Before = Engine::Systems<S_HeroMove>;

 private:
  void OnCreate() override { On(&S_Scenarios::Run); }
  void OnStartRunning() override { Scenes(GetWorld()).TryCompleteStartedScenario(); }
  void OnUpdate() override {
    HandleMessages();
    Scenes(GetWorld()).OnUpdate();
  }
  void Run(const RunScenarioNetworkMessage& message) {
    Scenes(GetWorld()).RequestRunScenario(message.ScenarioId);
  }
};

// Plays the map's scenes each time that the hero arrives there, also with a new start of the game.
class S_OnStartScenario final : public Engine::System {
 public:
  // A landing that was interrupted has to be completed before another one begins.
  using After = Engine::Systems<S_Scenarios>;

 private:
  void OnUpdate() override {
    const Engine::Entity map = GetWorld().SingleEntity<C_CurrentMapConfig>();
    const MapProperties& properties = GetWorld().At<C_CurrentMapConfig>(map).MapConfig->MapProperties;
    const bool hasTravelled = GetWorld().IsEnabled<C_DidPlanetChanged>(map);
    Scenes(GetWorld())
        .RequestRunScenario(
            (hasTravelled ? properties.ChangedPlanetScenario : properties.DefaultStartPlanetScenario)
                .Share());
    const ScenarioRef& landing =
        hasTravelled ? properties.ChangedPlanetTemplateScenario : properties.StartOnPlanetTemplateScenario;
    if (properties.IsNeedLandingModule && landing)
      Scenes(GetWorld()).RequestRunScenario(ApplyParamsToTemplate(*landing, properties));
    SwitchOn(false);
  }
};

}  // namespace

void AddScenarioSystems(Engine::World& world) {
  AddSystems<PreLogicGroup, S_Scenarios, S_OnStartScenario>(world);
}

}  // namespace Varnholt::Client
