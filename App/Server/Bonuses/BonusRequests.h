#pragma once

namespace Engine {
class World;
}

namespace Varnholt::Server {

// Gives the hero the bonuses of the places that he enters, and takes them when he leaves.
void AddBonusRequests(Engine::World& world);

}  // namespace Varnholt::Server
