#pragma once

namespace Engine {
class World;
}

namespace Varnholt::Client {

// What monsters do: they notice the hero, chase him, strike, and walk home when he is out of reach.
void AddMonsterBehaviour(Engine::World& world);
// How monsters walk over the map. Comes before the systems of their views.
void AddMonsterMovement(Engine::World& world);
// What blows of monsters do to the hero, and the places where it hurts to stand.
void AddMonsterHits(Engine::World& world);
void AddDamageZones(Engine::World& world);
void AddMonsterShields(Engine::World& world);

}  // namespace Varnholt::Client
