/*
 * Works out by name which assets a map needs and which prefabs can fly on any map. Most keys are a
 * prefix followed by the name of an enum value, so renaming either one changes the asset that is
 * asked for. The keys go into a set, so a hundred decors of one type still give a single key.
 */
#include "Configs/Maps/MapAssets.h"

#include "Configs/Decors/DecorObjectType.h"
#include "Configs/Deposits/ResourceDepositType.h"
#include "Configs/Hexes/TileRegistry.h"
#include "Configs/Maps/MapConfig.h"
#include "Configs/Monsters/MonsterType.h"
#include "Configs/Obstacles/ObstacleType.h"
#include "Engine/Assets/Assets.h"
#include "Engine/Scene/Prefab.h"
#include "Vocabulary/ItemType.h"
#include "Vocabulary/StaticCaches.h"

namespace Varnholt::Common {
namespace {

using Keys = std::set<std::string>;

// "Decor_" and the names of all decors that stand on the map.
template <class Config, class Type>
void AddTypes(Keys& keys, const std::string& prefix, const std::vector<Config>& objects, Type Config::*type) {
  // `type` points to the member that holds the enum, which lets one template serve lists of quite
  // different configs.
  for (const Config& object : objects) keys.insert(prefix + Engine::EnumName(object.*type));
}

void AddHexes(Keys& keys, const MapConfig& map, const TileRegistry& tiles) {
  for (const HexConfig& hex : map.HexField) {
    const TileConfig& tile = tiles.GetTileConfig(hex.BiomeId, hex.TileId);
    // The material's name comes from the tile as it stands, while the two views below are enum
    // names without a prefix.
    keys.insert(tile.MaterialName);
    keys.insert(Engine::EnumName(tile.HexChildViewType));
    keys.insert(Engine::EnumName(hex.HidingType));
  }
}

}  // namespace

std::set<std::string> GetAssetKeys(const MapConfig& map, const TileRegistry& tiles) {
  // These three are needed whatever the map holds, so even an empty map asks for them.
  Keys keys{"HeroView", "ChestView", "UnlockerView"};
  AddHexes(keys, map, tiles);
  AddTypes(keys, "Decor_", map.Decors, &DecorObjectConfig::Type);
  AddTypes(keys, "ResourceDeposit_", map.ResourceDeposits, &ResourceDepositConfig::Type);
  AddTypes(keys, "", map.Converters, &ConverterConfig::ConverterType);
  AddTypes(keys, "", map.ContractProviders, &ContractProviderConfig::ContractProviderType);
  // This prefix has no underscore: a workbench for the Sword gives "WorkbenchSword".
  AddTypes(keys, "Workbench", map.Workbenches, &WorkbenchConfig::ToolType);
  AddTypes(keys, "InteractiveButton_", map.InteractionButtons, &InteractionButtonConfig::Type);
  AddTypes(keys, "LockableObject_", map.LockableObjects, &LockableObjectConfig::Type);
  AddTypes(keys, "Obstacle_", map.Obstacles, &ObstacleConfig::Type);
  // Shares its prefix with the plain obstacles, so a name found in both enums leads to the same
  // asset.
  AddTypes(keys, "Obstacle_", map.StateableObstacles, &StateableObstacleConfig::Type);
  AddTypes(keys, "Teleport_", map.Teleports, &TeleportConfig::Type);
  AddTypes(keys, "Monster_", map.Monsters, &MonsterConfig::Type);
  // A monster inside a spawner is not in map.Monsters, so its view would be left out without this
  // loop.
  for (const LockableObjectConfig& object : map.LockableObjects) {
    if (!object.MonsterSpawner) continue;
    keys.insert("Monster_" + std::string(Engine::EnumName(object.MonsterSpawner->MonsterConfig.Type)));
  }
  return keys;
}

std::set<std::string> GetFlyingAssetKeys(const Engine::Assets& assets) {
  Keys keys;
  const auto add = [&](ItemType item) {
    // Items without a prefab are passed over, so the result names only prefabs that the assets
    // have.
    if (assets.Has(Engine::Prefab::AssetKind, Engine::EnumName(item))) keys.insert(Engine::EnumName(item));
  };
  std::ranges::for_each(StaticCaches::ResourceItems, add);
  add(ItemType::RiftShard);
  return keys;
}

}  // namespace Varnholt::Common
