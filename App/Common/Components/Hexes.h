#pragma once

#include <unordered_map>

#include "Engine/Ecs/ComponentKind.h"
#include "Engine/Ecs/Entity.h"

namespace Varnholt::Common {

struct HexConfig;
struct TileConfig;

struct C_HexTag {};

// Every hex of the map by HexCoords::ToId(). One for the world.
struct C_HexesCache {
  static constexpr auto Kind = Engine::Cleanup;
  std::unordered_map<int, Engine::Entity> Hexes;

  // Null where the map has no hex.
  Engine::Entity Find(int hexId) const {
    const auto found = Hexes.find(hexId);
    return found != Hexes.end() ? found->second : Engine::Entity{};
  }
};

struct C_HexConfig {
  const Common::HexConfig* HexConfig = nullptr;
  const Common::TileConfig* TileConfig = nullptr;
};

// Always six, by the number of the side; null where the map has no hex.
struct CS_HexNeighbors {
  static constexpr auto Kind = Engine::Buffer;
  int NeighborIndex = 0;
  Engine::Entity Neighbor;
};

// What stands on the hex.
struct CS_HexChildrenGO {
  static constexpr auto Kind = Engine::Buffer;
  Engine::Entity GOEntity;
};

}  // namespace Varnholt::Common
