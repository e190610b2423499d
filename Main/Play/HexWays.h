#pragma once

#include <glm/vec2.hpp>
#include <set>

#include "Engine/Ecs/Entity.h"

namespace Engine {
class World;
}

namespace Varnholt {

// On the ground, x and z.
glm::vec2 PlaceOf(Engine::World& world, Engine::Entity entity);

// Where the hero can walk from the place on which he stands: over open land, and not through locked gates.
class HexWays {
 public:
  explicit HexWays(Engine::World& world);

  bool LeadTo(Engine::Entity hex) const { return _reached.contains(hex); }
  bool LeadTo(const glm::vec2& place) const;

 private:
  Engine::World& _world;
  std::set<Engine::Entity> _reached;
};

}  // namespace Varnholt
