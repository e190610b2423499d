#pragma once

namespace Engine {
class Application;
}

namespace Varnholt {

// The place for the services of whoever publishes the game, on a desk, in a page and in the app alike.
// Nothing has asked for a service yet, and `Info()` knows the device. What is not named here stays a
// stand-in. Builds with cheats and scripts always play with the stand-ins.
void ConnectServices(Engine::Application& application);

}  // namespace Varnholt
