#pragma once

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

#include "Engine/Core/Ref.h"

namespace Engine {
class World;
}

namespace Varnholt::Client {

class HeroView;

struct C_HeroView {
  Engine::Ref<HeroView> View;
};

// Where words and numbers about the hero rise, seen from his feet.
constexpr glm::vec3 OverHisHead{0, 2.6f, 0};

// Where the hero is to go: x to the right, y up as the player sees it. Scripts may overwrite what the player
// wants.
struct C_PlayerMoveInput {
  glm::vec2 Value{0};
};

// Sends the hero straight to a place in this frame, in place of what the player wants. Scenes do.
void SteerHeroTo(Engine::World& world, const glm::vec3& place);

void AddHeroViewBuilder(Engine::World& world);

// The player's wishes, the way over the map, and what the hero has before him.
void AddHeroMovement(Engine::World& world);
void AddHeroFieldOfView(Engine::World& world);
// Blows, and the areas in which things act on him.
void AddHeroInteractions(Engine::World& world);
void AddHeroRespawn(Engine::World& world);
void AddHeroViewSystems(Engine::World& world);

}  // namespace Varnholt::Client
