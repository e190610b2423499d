#pragma once

#include <glm/vec3.hpp>
#include <vector>

#include "App/Common/Components/Units.h"

namespace Engine {
class World;
}

// The client decides what monsters do, and tells the server each time.
namespace Varnholt::Client {

// Whether a monster in this state has noticed the hero and not yet given up.
bool IsAfterHero(Common::UnitState state);
// Whether any monster of the map is after the hero.
bool IsHeroHunted(Engine::World& world);
// Whether the hero strikes a monster: he does so as soon as one is in front of him.
bool IsHeroStriking(Engine::World& world);
bool IsHeroFighting(Engine::World& world);
// Where the monsters are that hunt the hero.
std::vector<glm::vec3> FindHunters(Engine::World& world);

// The state begins anew, also when the monster is in it already.
void SetUnitState(Engine::World& world, Engine::Entity monster, Common::UnitState state);
// Nothing happens when the monster is in that state.
void ChangeUnitState(Engine::World& world, Engine::Entity monster, Common::UnitState state);
// Puts a monster that has left the picture back to where it lives. Nothing can touch it before it has
// appeared.
void PutHome(Engine::World& world, Engine::Entity monster);

}  // namespace Varnholt::Client
