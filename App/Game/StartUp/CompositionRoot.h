#pragma once

namespace Engine {
class Application;
}
namespace Varnholt::Client {
class SceneObjectsRegistry;
}

namespace Varnholt {

class GameFSM;

// Reads the design data and hands every manager of the process what it works with. Once, before the first
// step of the start.
void ComposeGame(Engine::Application& application, const Client::SceneObjectsRegistry& scene, GameFSM& game);

}  // namespace Varnholt
