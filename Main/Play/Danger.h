#pragma once

#include <glm/vec2.hpp>
#include <optional>

namespace Engine {
class World;
}

namespace Varnholt {

// Which way the hero gets out of the blows, shots and clouds that he can see coming. None when he is safe.
std::optional<glm::vec2> FindWayOutOfDanger(Engine::World& client);

}  // namespace Varnholt
