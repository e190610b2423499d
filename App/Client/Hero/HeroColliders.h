#pragma once

#include "Engine/Ecs/Entity.h"

namespace Engine {
class World;
}

namespace Varnholt::Client {

// The hero's body goes where he went.
void UpdateHeroColliders(Engine::World& world, Engine::Entity hero);
// Whether the hero stands where the object is to appear.
bool IsHeroOn(Engine::World& world, Engine::Entity object);

}  // namespace Varnholt::Client
