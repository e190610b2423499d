#include "App/Client/Obstacles/ObstacleView.h"

#include "App/Client/Scenarios/ScenarioManager.h"
#include "App/Common/Components/MapObjects.h"
#include "Configs/Obstacles/ObstacleConfig.h"
#include "Engine/Render/Effects/Mark.h"
#include "Engine/Scene/ComponentClass.h"

namespace Varnholt::Client {

using namespace Common;

DESCRIBE_COMPONENT(ObstacleView);

void ObstacleView::SetData(Engine::World& world, Engine::Entity obstacle) {
  const ObstacleConfig& config = *world.At<C_ObstacleConfig>(obstacle).Config;
  const InteractionAreaConfig& area = world.At<C_ObstacleTypeConfig>(obstacle).TypeConfig->InteractionArea;
  OnDataSet(config);
  // The ring around a fire shows how far it helps.
  auto* const ring = Object().FindInTree<Engine::GroundRing>();
  if (ring && dynamic_cast<const ObstacleBonusAdditionalConfig*>(config.AdditionalConfig.get()))
    ring->Radius = area.Radius;
  Bind(world, obstacle, area);
}

void ObstacleView::OnHeroCame() {
  const ObstacleConfig& config = *GetWorld()->At<C_ObstacleConfig>(MapObject()).Config;
  const auto* const scene =
      dynamic_cast<const RunScenarioObstacleAdditionalConfig*>(config.AdditionalConfig.get());
  if (scene) ServicesOf(*GetWorld()).Need<ScenarioManager>().RequestRunScenario(scene->Scenario.Share());
  OnUsed();
}

}  // namespace Varnholt::Client
