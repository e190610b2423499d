#pragma once

namespace Engine {
class World;
}

namespace Varnholt::Common {

class BonusManager;
class EntityRegistry;
class IStorageManager;
class Inventory;
struct C_HexesCache;
struct GameConfig;
struct GameSerializable;
struct MapConfig;

// What a world is built from, for everyone who makes entities of a map.
struct MapEntityGeneratorParameters {
  Engine::World& World;
  const Common::GameConfig& GameConfig;
  // The map that is built.
  const Common::MapConfig& MapConfig;
  // Both worlds are built from the same object: copy lists, never keep them.
  const Common::GameSerializable& GameSerializable;
  const C_HexesCache& Hexes;
  const Inventory& HeroInventory;
  Common::EntityRegistry& EntityRegistry;
  Common::BonusManager& BonusManager;
  // Null in the client's world.
  IStorageManager* StorageManager;
};

// Makes the entities of one kind of map object. Both worlds run all generators in the same order, and each
// registers the same entities in both.
class IMapEntityGenerator {
 public:
  virtual ~IMapEntityGenerator() = default;
  virtual void GenerateEntities(const MapEntityGeneratorParameters& parameters) = 0;
};

}  // namespace Varnholt::Common
