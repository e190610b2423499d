#pragma once

#include <optional>

#include "Engine/Ecs/Entity.h"
#include "Vocabulary/C_Transform.h"

namespace Engine {
class World;
}

// What happens to obstacles in play, alike in both worlds.
namespace Varnholt::Common {

struct ObstaclePlacementConfig;
struct StateableObstacleTypeConfig;

// The place that the design data give to an obstacle; the others have numbers from 0.
constexpr int ConfiguredPlace = -1;

// None when the obstacle has no such place.
std::optional<C_Transform> FindObstaclePlace(const ObstaclePlacementConfig& config, int place);

// Takes the obstacle to another of its places, with all by which the hero meets it. False, with a line in the
// log, when it has no such place.
bool MoveObstacle(Engine::World& world, Engine::Entity obstacle, int place);

bool HasState(const StateableObstacleTypeConfig& type, int state);
// Whether the hero has to go round it follows from its state.
bool BarsTheWay(Engine::World& world, Engine::Entity obstacle);
void SetObstacleState(Engine::World& world, Engine::Entity obstacle, int state);

}  // namespace Varnholt::Common
