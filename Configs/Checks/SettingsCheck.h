#pragma once

#include <string>
#include <vector>

namespace Engine {
class Assets;
}

namespace Varnholt::Common {

struct GameConfig;
struct GameSettings;

// Whether the settings and prefabs have what the design data ask for: all that belongs to a resource, the
// colours of each tier of a tool, the sounds of each kind of monster, a picture of everybody who speaks and
// labels with room for a gear.
std::vector<std::string> CheckSettings(const GameConfig& config, const GameSettings& settings,
                                       const Engine::Assets& assets);

}  // namespace Varnholt::Common
