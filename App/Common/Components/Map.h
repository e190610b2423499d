#pragma once

#include <string>
#include <unordered_map>

#include "Engine/Ecs/ComponentKind.h"
#include "Engine/Ecs/Entity.h"

namespace Engine {
class Record;
}

namespace Varnholt::Common {

struct HexConfig;
struct MapConfig;
struct TileConfig;

struct C_CurrentMapConfig {
  const Common::MapConfig* MapConfig = nullptr;
};
// Where the player came from; empty when the game has just started.
struct C_PreviousMapId {
  static const Engine::Record& Description();
  std::string MapId;
};
struct C_DidPlanetChanged {
  static constexpr auto Kind = Engine::Enableable;
};

// Every hex by its packed coordinates.
struct C_HexesCache {
  static constexpr auto Kind = Engine::Cleanup;
  std::unordered_map<int, Engine::Entity> Hexes;

  // Null where the map has no hex.
  Engine::Entity Find(int hexId) const {
    const auto found = Hexes.find(hexId);
    return found != Hexes.end() ? found->second : Engine::Entity{};
  }
};

struct C_HexTag {};
struct C_HexConfig {
  const Common::HexConfig* HexConfig = nullptr;
  const Common::TileConfig* TileConfig = nullptr;
};
// The six neighbours of a hex, by direction; null where the map ends.
struct CS_HexNeighbors {
  static constexpr auto Kind = Engine::Buffer;
  int NeighborIndex = 0;
  Engine::Entity Neighbor;
};
// An object that stands on the hex, for collisions and interactions.
struct CS_HexChildrenGO {
  static constexpr auto Kind = Engine::Buffer;
  Engine::Entity GOEntity;
};
// An object that waits for this hex to be unlocked, before its other conditions are looked at.
struct CS_ChildrenForShow {
  static constexpr auto Kind = Engine::Buffer;
  Engine::Entity ChildForShow;
};
struct CS_ChildrenForUnlock {
  static constexpr auto Kind = Engine::Buffer;
  Engine::Entity ChildForUnlock;
};
// The hex that the object stands on.
struct C_ParentHex {
  Engine::Entity Entity;
};

}  // namespace Varnholt::Common
