#pragma once

#include <string>
#include <vector>

namespace Engine {
class Assets;
}

namespace Varnholt::Common {

struct GameConfig;
struct GameSettings;

// Whether each kind of monster can strike as its AttackType says: rules wait for what its clips tell, and
// what it throws must be able to fly. Like CheckAssetFiles, only in a program that has all components.
std::vector<std::string> CheckMonsterPrefabs(const GameConfig& config, const GameSettings& settings,
                                             Engine::Assets& assets);

}  // namespace Varnholt::Common
