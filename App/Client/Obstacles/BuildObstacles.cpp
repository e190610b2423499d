#include "App/Client/Obstacles/ObstacleSystems.h"
#include "App/Client/Obstacles/ObstacleView.h"
#include "App/Client/Obstacles/StateableObstacleView.h"
#include "App/Client/World/ViewBuilder.h"
#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Colliders.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Components/MapObjects.h"
#include "App/Common/Rules/ObstacleRules.h"
#include "App/Common/Systems/SystemGroups.h"
#include "Configs/Obstacles/ObstacleConfig.h"
#include "Configs/Obstacles/ObstacleType.h"

namespace Varnholt::Client {
namespace {

using namespace Common;
using Engine::Entity;

template <class Type>
std::string KeyOf(Type type) {
  return "Obstacle_" + std::string(Engine::EnumName(type));
}

void LetHeroUse(Engine::World& world, Entity obstacle) {
  world.Enable<CS_InteractableColliders>(obstacle);
  ServicesOf(world).Need<ChangesManager>().AppendChanges<CS_InteractableColliders>(obstacle);
}

class S_BuildObstacles final : public S_BuildViews<C_ObstacleView, C_ObstacleTag> {
  void Build(Entity obstacle) override {
    const ObstacleType type = GetWorld().At<C_ObstacleConfig>(obstacle).Config->Type;
    ObstacleView* const view = SpawnInTurn(obstacle, KeyOf(type), MapViewKind::Obstacles);
    if (!view) return;
    view->SetData(GetWorld(), obstacle);
    if (GetWorld().Has<C_LockableShowState_Appearing>(obstacle)) view->Appear();
    GetWorld().Enable<CS_Collider>(obstacle);
    // A skin can be looked at whatever else is going on.
    if (GetWorld().IsEnabled<C_InteractiveAreaShown>(obstacle) || type == ObstacleType::SkinPlatform)
      LetHeroUse(GetWorld(), obstacle);
  }
};

class S_BuildStateableObstacles final : public S_BuildViews<C_StateableObstacleView, C_StateableObstacleTag> {
  void Build(Entity obstacle) override {
    const StateableObstacleConfig& config = *GetWorld().At<C_StateableObstacleConfig>(obstacle).Config;
    StateableObstacleView* const view = SpawnInTurn(obstacle, KeyOf(config.Type), MapViewKind::Obstacles);
    if (!view) return;
    view->SetData(GetWorld(), obstacle);
    if (GetWorld().Has<C_LockableShowState_Appearing>(obstacle)) view->Appear();
    GetWorld().Enable<CS_Collider>(obstacle, BarsTheWay(GetWorld(), obstacle));
    if (GetWorld().IsEnabled<C_InteractiveAreaShown>(obstacle) || config.IsInteractionEnable.value_or(false))
      LetHeroUse(GetWorld(), obstacle);
  }
};

}  // namespace

void AddObstacleViewBuilders(Engine::World& world) {
  AddSystems<ViewSpawnGroup, S_BuildObstacles, S_BuildStateableObstacles>(world);
}

}  // namespace Varnholt::Client
