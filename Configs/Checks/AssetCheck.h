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

// Whether all prefabs can be read, and what they are made of: a text for each file that is wrong. Only in a
// program that has the components of the whole game, and while an Engine::Application lives.
std::vector<std::string> CheckAssetFiles(Engine::Assets& assets);

// Whether everything is there that a map loads before it opens: a line for each asset that is missing.
std::vector<std::string> CheckAssets(const GameConfig& config, const TileRegistry& tiles,
                                     const Engine::Assets& assets);

// Whether the window, a prefab, has a cell for each planet: one without can never be chosen.
std::vector<std::string> CheckPlanetCells(const PlanetsConfig& planets, const Engine::JsonValue& window);

}  // namespace Varnholt::Common
