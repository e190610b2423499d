#pragma once

#include <array>
#include <vector>

#include "Engine/Ecs/Entity.h"
#include "Vocabulary/C_Transform.h"

namespace Engine {
class World;
}
namespace Varnholt::Common {
struct C_HexesCache;
}

namespace Varnholt::Client {

// A circle that walks over the map.
struct MovingUnit {
  Engine::Entity Self;
  float Radius = 0;
  // For each side of the unit's hex, whether the unit may step onto the neighbour there.
  std::array<bool, 6> WalkableNeighbors{};
  // Other moving units. The list may hold the unit itself.
  const std::vector<Engine::Entity>& MovableObstacles;
};

// Where the unit comes to stand on its way from `start` to `wanted`: pushed out of what blocks the way, and
// back from hexes that it may not enter. When that leads nowhere, it stays at `start`.
glm::vec3 CalculateCirclePositionRelativeToLockedNeighborsOrObstacles(Engine::World& world,
                                                                      const Common::C_HexesCache& hexes,
                                                                      const MovingUnit& unit,
                                                                      const glm::vec3& start,
                                                                      const glm::vec3& wanted);

// Whether the unit is where an object bars the way.
bool IsInObject(Engine::World& world, const Common::C_HexesCache& hexes, const MovingUnit& unit,
                const glm::vec3& place);

// The hero's hex, and those beside it that he can reach.
std::vector<Engine::Entity> GetHexesForCurrentHeroPositionForFOV(Engine::World& world,
                                                                 const Common::C_HexesCache& hexes,
                                                                 const Common::C_Transform& hero);

}  // namespace Varnholt::Client
