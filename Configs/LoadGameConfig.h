#pragma once

#include <memory>

namespace Engine {
class Assets;
}

namespace Varnholt::Common {

struct GameConfig;

// Reads all design data of the content folder. What is wrong comes as one JsonError, a line for each mistake
// with its file, place and field.
std::shared_ptr<GameConfig> LoadGameConfig(Engine::Assets& assets);

}  // namespace Varnholt::Common
