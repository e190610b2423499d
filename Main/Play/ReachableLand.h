#pragma once

#include <glm/vec2.hpp>
#include <set>
#include <vector>

#include "Engine/Ecs/Entity.h"

namespace Engine {
class World;
}

namespace Varnholt {

// The entity's place on the ground, x and z.
glm::vec2 PlaceOf(Engine::World& world, Engine::Entity entity);

// An open gate that leads to another place on the same map.
struct Passage {
  glm::vec2 Gate{0}, Arrival{0};
};
std::vector<Passage> FindPassages(Engine::World& world);

// The hexes to which the hero can walk from where he stands: over open land and through passages, but not
// through locked gates.
class ReachableLand {
 public:
  explicit ReachableLand(Engine::World& world);

  bool Has(Engine::Entity hex) const { return _hexes.contains(hex); }
  bool Has(const glm::vec2& place) const;

 private:
  Engine::World& _world;
  std::set<Engine::Entity> _hexes;
};

}  // namespace Varnholt
