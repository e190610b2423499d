#include "App/Client/Obstacles/ObstacleView.h"

#include "App/Client/Scenarios/ScenarioManager.h"
#include "App/Common/Components/MapObjects.h"
#include "Configs/Obstacles/ObstacleConfig.h"
#include "Engine/Scene/ComponentClass.h"

namespace Varnholt::Client {

using namespace Common;

DESCRIBE_COMPONENT(ObstacleView);

void ObstacleView::SetData(Engine::World& world, Engine::Entity obstacle) {
  OnDataSet(*world.At<C_ObstacleConfig>(obstacle).Config);
  Bind(world, obstacle, world.At<C_ObstacleTypeConfig>(obstacle).TypeConfig->InteractionArea);
}

void ObstacleView::OnHeroCame() {
  const ObstacleConfig& config = *GetWorld()->At<C_ObstacleConfig>(MapObject()).Config;
  const auto* const scene =
      dynamic_cast<const RunScenarioObstacleAdditionalConfig*>(config.AdditionalConfig.get());
  if (scene) ServicesOf(*GetWorld()).Need<ScenarioManager>().RequestRunScenario(scene->Scenario.Share());
  OnUsed();
}

}  // namespace Varnholt::Client
