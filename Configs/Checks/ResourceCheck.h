#pragma once

#include <string>
#include <vector>

namespace Engine {
class Assets;
}

namespace Varnholt::Common {

struct GameConfig;
struct GameSettings;

// Whether all that the hero gathers has what belongs to a resource: a line for each thing that was forgotten.
std::vector<std::string> CheckResources(const GameConfig& config, const GameSettings& settings,
                                        const Engine::Assets& assets);

// Whether each tier of each tool has its colours.
std::vector<std::string> CheckToolColors(const GameConfig& config, const GameSettings& settings);

// Whether each kind of monster has its sounds.
std::vector<std::string> CheckMonsterViews(const GameConfig& config, const GameSettings& settings);

// Whether everybody who speaks in a dialogue has a picture.
std::vector<std::string> CheckSpeakers(const GameConfig& config, const GameSettings& settings);

}  // namespace Varnholt::Common
