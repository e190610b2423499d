#pragma once

#include <string>

namespace Engine {
class World;
}

namespace Varnholt::Server {

// The client plays scenarios and tutorials; the server keeps how far they are.
void AddScenarioStates(Engine::World& world);

// From now until the client has finished the scenario, it is played again at each start. One that is listed
// before the client begins it can therefore not be missed.
void ListStartedScenario(Engine::World& world, const std::string& id);

}  // namespace Varnholt::Server
