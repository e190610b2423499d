/*
 * Moves obstacles between their places and switches their states, keeping the components that
 * depend on either in step. A move starts from design data: the place gives a transform, from
 * which the colliders, the interaction area and the parent hex are derived anew. A change of state
 * decides whether the colliders are in force. Both end by adding the changed component to the list
 * of changes, where the world has one.
 */
#include "App/Common/Rules/ObstacleRules.h"

#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Colliders.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Components/Map.h"
#include "App/Common/Components/MapObjects.h"
#include "App/Common/Hexes/LeaveHex.h"
#include "App/Common/Services/DiContext.h"
#include "Configs/Obstacles/ObstacleConfig.h"
#include "Engine/Ecs/World.h"
#include "Vocabulary/EngineLoggerUtils.h"

namespace Varnholt::Common {
namespace {

using Engine::Entity;
using Engine::World;

// Only refers to design data, which must outlive it.
struct ObstacleData {
  const ObstaclePlacementConfig& Config;
  const CollidersConfig& Type;
};

ObstacleData DataOf(World& world, Entity obstacle) {
  // Obstacles with and without states keep their configs in different components. One that lacks
  // the plain config must have both stateable ones.
  if (const C_ObstacleConfig* const config = world.Get<C_ObstacleConfig>(obstacle))
    return {*config->Config, *world.At<C_ObstacleTypeConfig>(obstacle).TypeConfig};
  return {*world.At<C_StateableObstacleConfig>(obstacle).Config,
          *world.At<C_StateableObstacleTypeConfig>(obstacle).TypeConfig};
}

// Reads the obstacle's transform, so the new position must be written before this is called. Where
// there is no hex below, the obstacle stays with its former one.
void StandOnHexBelow(World& world, Entity obstacle) {
  const Entity hex = world.Single<C_HexesCache>().Find(
      HexCoords::FromPoint(world.At<C_Transform>(obstacle).Position).ToId());
  if (!hex || hex == world.At<C_ParentHex>(obstacle).Entity) return;
  LeaveHex(world, obstacle);
  // The link has two sides, the child list of the hex and the parent of the obstacle, and both
  // must change together.
  world.At<CS_HexChildrenGO>(hex).push_back({obstacle});
  world.At<C_ParentHex>(obstacle).Entity = hex;
}

template <class Component>
void Announce(World& world, Entity obstacle) {
  // A world without a ChangesManager is changed all the same, but nothing is recorded.
  if (auto* const changes = ServicesOf(world).Get<ChangesManager>())
    changes->AppendChanges<Component>(obstacle);
}

}  // namespace

std::optional<C_Transform> FindObstaclePlace(const ObstaclePlacementConfig& config, int place) {
  if (place == ConfiguredPlace) return config.Transform();
  // An obstacle without additional transforms has just its configured place. With three of them, 0
  // to 2 are valid, while 3 and -2 give none.
  const auto* const others = dynamic_cast<const TransformsAdditionalConfig*>(config.AdditionalConfig.get());
  if (!others || place < 0 || place >= static_cast<int>(others->Transforms.size())) return {};
  return others->Transforms[static_cast<size_t>(place)].Transform();
}

bool MoveObstacle(World& world, Entity obstacle, int place) {
  const ObstacleData data = DataOf(world, obstacle);
  // The place is looked up before anything is written, so a failed move leaves the obstacle as it
  // was.
  const std::optional<C_Transform> transform = FindObstaclePlace(data.Config, place);
  if (!transform) {
    EngineLoggerUtils::Error("MoveObstacle", "Obstacle {} has no place {}", data.Config.FullIdTag.ToString(),
                             place);
    return false;
  }
  world.At<C_ObstacleTransformIdx>(obstacle).Index = place;
  world.At<C_Transform>(obstacle) = *transform;
  auto& body = world.At<CS_Collider>(obstacle);
  // Colliders are computed from the type's shapes and the new transform, not shifted from their
  // old position, so repeated moves add up no error. Entry i belongs to shape i of the type, so
  // both lists must keep the same order.
  for (size_t i = 0; i < body.size(); ++i)
    body[i].Collider = GetColliderData(data.Type.Colliders[i], *transform);
  world.At<CS_InteractableColliders>(obstacle) = {
      {GetInteractionAreaColliderData(*transform, data.Type.InteractionArea)}};
  StandOnHexBelow(world, obstacle);
  Announce<C_Transform>(world, obstacle);
  return true;
}

bool HasState(const StateableObstacleTypeConfig& type, int state) {
  return state >= 0 && state < static_cast<int>(type.States.size());
}

bool BarsTheWay(World& world, Entity obstacle) {
  const StateableObstacleTypeConfig& type = *world.At<C_StateableObstacleTypeConfig>(obstacle).TypeConfig;
  const int state = world.At<C_Index>(obstacle).Idx;
  // A state that the type doesn't have bars nothing.
  return HasState(type, state) && type.States[static_cast<size_t>(state)].HasCollider;
}

void SetObstacleState(World& world, Entity obstacle, int state) {
  // The state must be stored first, because BarsTheWay reads it from the component.
  world.At<C_Index>(obstacle).Idx = state;
  world.Enable<CS_Collider>(obstacle, BarsTheWay(world, obstacle));
  Announce<C_Index>(world, obstacle);
}

}  // namespace Varnholt::Common
