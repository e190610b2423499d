#pragma once

#include <glm/vec2.hpp>
#include <map>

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

  bool LeadTo(Engine::Entity hex) const { return _before.contains(hex); }
  bool LeadTo(const glm::vec2& place) const;
  // Straight to it on the same hex, else through the middle of the side that leads there.
  glm::vec2 NextPlaceTo(const glm::vec2& place) const;

 private:
  Engine::World& _world;
  Engine::Entity _start;
  // For each hex the one from which it is reached.
  std::map<Engine::Entity, Engine::Entity> _before;
};

}  // namespace Varnholt
