#pragma once

#include <string>
#include <vector>

namespace Engine {
class Assets;
class JsonValue;
}  // namespace Engine

namespace Varnholt::Common {

struct GameConfig;
struct PlanetsConfig;
struct TileRegistry;

// Whether everything is there that a map loads before it opens: a line for each asset that is missing.
std::vector<std::string> CheckAssets(const GameConfig& config, const TileRegistry& tiles,
                                     const Engine::Assets& assets);

// Whether the window, a prefab, has a cell for each planet: one without can never be chosen.
std::vector<std::string> CheckPlanetCells(const PlanetsConfig& planets, const Engine::JsonValue& window);

}  // namespace Varnholt::Common
