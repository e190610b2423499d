#pragma once

namespace Engine {
class World;
}

namespace Varnholt::Server {

// What the client decides and the server only keeps: where the hero is, and which buttons he has used.
void AddMapObjectRequests(Engine::World& world);

}  // namespace Varnholt::Server
