#include "App/Client/Session/MapAssetKeys.h"

#include "App/Common/Items/Inventory.h"
#include "App/Common/Saves/GameSerializable.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/Common/Services/DesignData.h"
#include "Engine/App/Application.h"
#include "Vocabulary/StaticCaches.h"

namespace Varnholt::Client {

using namespace Common;

namespace {

using Keys = std::set<std::string>;

// "Decor_" and the names of all decors that stand on the map.
template <class Config, class Type>
void AddTypes(Keys& keys, const std::string& prefix, const std::vector<Config>& objects, Type Config::*type) {
  for (const Config& object : objects) keys.insert(prefix + Engine::EnumName(object.*type));
}

void AddHexes(Keys& keys, const MapConfig& map, const TileRegistry& tiles) {
  for (const HexConfig& hex : map.HexField) {
    const TileConfig& tile = tiles.GetTileConfig(hex.BiomeId, hex.TileId);
    keys.insert(tile.MaterialName);
    keys.insert(Engine::EnumName(tile.HexChildViewType));
    keys.insert(Engine::EnumName(hex.HidingType));
  }
}

// Those that the hero has in use; better ones are loaded when he gets them.
void AddTools(Keys& keys, const ToolsConfig& config, const Inventory& inventory) {
  for (const ToolType tool : {ToolType::Sword, ToolType::Axe, ToolType::Pickaxe}) {
    const int tier = inventory.GetLastObtainedItemTier(static_cast<ItemType>(tool));
    keys.insert(GetToolAssetKey(tool, config.GetTool(tool).ClampTier(tier)));
  }
}

// They fly whenever something is gained or paid.
void AddResources(Keys& keys) {
  const Engine::Assets& assets = Engine::Application::Current().GetAssets();
  for (const ItemType resource : StaticCaches::ResourceItems) {
    if (assets.Has("Prefab", Engine::EnumName(resource))) keys.insert(Engine::EnumName(resource));
  }
}

}  // namespace

std::set<std::string> CollectMapAssetKeys(const GameSerializable& save) {
  const GameConfig& config = ManagerFactory::Get<ConfigManager>().GetGameConfig();
  const MapConfig& map = config.GetMapConfig(save.GameWorld.Map.MapName);
  Keys keys{"HeroView", "ChestView", "UnlockerView"};
  const int skin = save.SkinsSerializable.Selected;
  if (const SkinConfig* const selected =
          config.SkinsConfig.GetSkinConfig(skin < 0 ? config.SkinsConfig.DefaultSkinId : skin))
    keys.insert(GetSkinAssetKey(*selected));
  AddHexes(keys, map, *ManagerFactory::Get<DesignData>().TileRegistry);
  AddTypes(keys, "Decor_", map.Decors, &DecorObjectConfig::Type);
  AddTypes(keys, "ResourceDeposit_", map.ResourceDeposits, &ResourceDepositConfig::Type);
  AddTypes(keys, "", map.Converters, &ConverterConfig::ConverterType);
  AddTypes(keys, "", map.ContractProviders, &ContractProviderConfig::ContractProviderType);
  AddTypes(keys, "Workbench", map.Workbenches, &WorkbenchConfig::ToolType);
  AddTypes(keys, "InteractiveButton_", map.InteractionButtons, &InteractionButtonConfig::Type);
  AddTypes(keys, "LockableObject_", map.LockableObjects, &LockableObjectConfig::Type);
  AddTypes(keys, "Obstacle_", map.Obstacles, &ObstacleConfig::Type);
  AddTypes(keys, "Obstacle_", map.StateableObstacles, &StateableObstacleConfig::Type);
  AddTypes(keys, "Teleport_", map.Teleports, &TeleportConfig::Type);
  AddTypes(keys, "Monster_", map.Monsters, &MonsterConfig::Type);
  AddTools(keys, config.ToolsConfig, *DeserializeInventory(save.GameWorld.Hero.Inventory));
  AddResources(keys);
  const SoundTypeData* const music = config.SoundsConfig.GetSoundData(SoundType::Background, map.Id);
  if (music && !music->AudioClipKey.empty()) keys.insert(music->AudioClipKey);
  return keys;
}

}  // namespace Varnholt::Client
