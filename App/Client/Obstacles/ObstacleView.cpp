#include "App/Client/Obstacles/ObstacleView.h"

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

}  // namespace Varnholt::Client
