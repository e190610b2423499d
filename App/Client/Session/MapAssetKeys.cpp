/*
 * Works out from a save which assets its map needs: those of the map itself, the hero's skin and
 * tools, the flying ones and the background music. The result is a set, so an asset that is wanted
 * twice is loaded once.
 */
#include "App/Client/Session/MapAssetKeys.h"

#include "App/Common/Items/Inventory.h"
#include "App/Common/Saves/GameSerializable.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/Common/Services/DesignData.h"
#include "Configs/Maps/MapAssets.h"
#include "Engine/App/Application.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Client {

using namespace Common;

namespace {

using Keys = std::set<std::string>;

// Only the tools that the hero has now. Better ones are loaded when he gets them.
void AddTools(Keys& keys, const ToolsConfig& config, const Inventory& inventory) {
  for (const ToolType tool : {ToolType::Sword, ToolType::Axe, ToolType::Pickaxe}) {
    // The cast keeps the number, so a tool must have the same value in ToolType and in ItemType.
    const int tier = inventory.GetLastObtainedItemTier(static_cast<ItemType>(tool));
    keys.insert(GetToolAssetKey(tool, config.GetTool(tool).ClampTier(tier)));
  }
  // Added whatever the hero owns, so the collected set is never empty. PrepareMapResourcesState
  // relies on that, because it goes on when the last key has arrived.
  keys.insert("UniversalTool");
}

}  // namespace

std::set<std::string> CollectMapAssetKeys(const GameSerializable& save) {
  const GameConfig& config = ManagerFactory::Get<ConfigManager>().GetGameConfig();
  const MapConfig& map = config.GetMapConfig(save.GameWorld.Map.MapName);
  Keys keys = GetAssetKeys(map, *ManagerFactory::Get<DesignData>().TileRegistry);
  const int skin = save.SkinsSerializable.Selected;
  // A negative selection falls back to the default skin, and an id without a config adds no key.
  if (const SkinConfig* const selected =
          config.SkinsConfig.GetSkinConfig(skin < 0 ? config.SkinsConfig.DefaultSkinId : skin))
    keys.insert(GetSkinAssetKey(*selected));
  AddTools(keys, config.ToolsConfig, *DeserializeInventory(save.GameWorld.Hero.Inventory));
  keys.merge(GetFlyingAssetKeys(Engine::Application::Current().GetAssets()));
  const SoundTypeData* const music = config.SoundsConfig.GetSoundData(SoundType::Background, map.Id);
  if (music && !music->AudioClipKey.empty()) keys.insert(music->AudioClipKey);
  return keys;
}

}  // namespace Varnholt::Client
