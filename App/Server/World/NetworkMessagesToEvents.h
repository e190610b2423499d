#pragma once

namespace Engine {
class World;
}

namespace Varnholt::Server {

// What the player does on the client becomes an event on the server, for the rules that wait for it.
void AddNetworkMessagesToEvents(Engine::World& world);

}  // namespace Varnholt::Server
