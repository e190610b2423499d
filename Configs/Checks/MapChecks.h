#pragma once

#include <set>

#include "Configs/Checks/Problems.h"

namespace Varnholt::Common {

struct GameConfig;
struct LockableConfig;
struct MapConfig;
struct TileRegistry;

// The ids of the hexes that have to be open before it can be.
std::set<int> FindConditions(const MapConfig& map, const LockableConfig& lockable);

// Hexes lie in the grid, have a tile, and those for sale a neighbour from which the hero pays.
void CheckHexes(const MapConfig& map, const TileRegistry& tiles, Problems& problems);
// All platforms and workshops can be used from land that the hero reaches, and nobody pays who only arrives
// or uses a workshop.
void CheckPlatforms(const MapConfig& map, const GameConfig& config, const TileRegistry& tiles,
                    Problems& problems);
// Places to arrive, and those that quests point at, are found by their tags.
void CheckPoints(const MapConfig& map, Problems& problems);
// The hero has a place to arrive, and can walk from each.
void CheckSpawnPoints(const MapConfig& map, const TileRegistry& tiles, Problems& problems);
// Everything stands on a hex, beside the platforms, and has an id of its own and a type that the game knows.
void CheckObjects(const MapConfig& map, const GameConfig& config, Problems& problems);
// Objects that work on other objects name existing ones.
void CheckLinks(const MapConfig& map, const GameConfig& config, Problems& problems);
// All requirements can be met, and all prices paid.
void CheckRequirements(const MapConfig& map, Problems& problems);
// No hex waits for itself to be opened.
void CheckOpening(const MapConfig& map, Problems& problems);
// The hero gets to all open land, also while everything has grown back.
void CheckRoads(const MapConfig& map, const GameConfig& config, const TileRegistry& tiles,
                Problems& problems);

}  // namespace Varnholt::Common
