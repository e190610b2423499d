#include "Configs/Checks/AssetCheck.h"

#include <algorithm>
#include <set>

#include "Configs/Checks/Problems.h"
#include "Configs/GameConfig.h"
#include "Configs/Maps/MapAssets.h"
#include "Engine/Assets/Assets.h"
#include "Engine/Audio/Sound.h"
#include "Engine/Motion/AnimatorClips.h"
#include "Engine/Records/JsonValue.h"
#include "Engine/Render/Models/Material.h"
#include "Engine/Render/Palette.h"
#include "Engine/Render/Ui/Sprite.h"
#include "Engine/Scene/Prefab.h"
#include "Engine/Text/Font.h"
#include "KW/Pooling/MonoPoolableObject.h"

namespace Varnholt::Common {
namespace {

std::vector<Engine::AssetError> ReadAll(Engine::Assets& assets) {
  std::vector<Engine::AssetError> faults;
  // Keeps all assets until the end, so that one that others contain is read only once.
  std::vector<Engine::AssetReference> known;
  for (const std::string_view kind :
       {Engine::Font::AssetKind, Engine::Palette::AssetKind, Engine::Material::AssetKind,
        Engine::AnimatorClips::AssetKind, Engine::Sound::AssetKind, Engine::Sprite::AssetKind,
        Engine::Prefab::AssetKind}) {
    for (const std::string& key : assets.Keys(kind)) {
      try {
        assets.Fill(known.emplace_back(), kind, key);
      } catch (const Engine::AssetError& error) {
        faults.push_back(error);
      }
    }
  }
  return faults;
}

void CheckFlyingPieces(Engine::Assets& assets, std::vector<std::string>& texts) {
  for (const std::string& key : GetFlyingAssetKeys(assets)) {
    if (!assets.Get<Engine::Prefab>(key)->Find<KW::MonoPoolableObject>())
      texts.push_back(
          fmt::format("prefab {}: to fly to the hero, it needs a MonoPoolableObject at its root", key));
  }
}

}  // namespace

// One wrong file spoils all that need it, so only the files with the mistakes themselves are told.
std::vector<std::string> CheckAssetFiles(Engine::Assets& assets) {
  const std::vector<Engine::AssetError> faults = ReadAll(assets);
  // Prefabs that contain each other have no innermost one.
  const bool hasInnermost = !std::ranges::all_of(faults, &Engine::AssetError::IsOfPart);
  std::vector<std::string> texts;
  for (const Engine::AssetError& fault : faults) {
    if (!fault.IsOfPart || !hasInnermost) texts.push_back(fault.what());
  }
  if (texts.empty()) CheckFlyingPieces(assets, texts);
  return texts;
}

std::vector<std::string> CheckAssets(const GameConfig& config, const TileRegistry& tiles,
                                     const Engine::Assets& assets) {
  Problems problems;
  const auto check = [&](const std::string& place, const std::string& key) {
    if (!assets.Has(key)) problems.Add(place, "there is no asset {}", key);
  };
  for (const std::shared_ptr<MapConfig>& map : config.MapConfigs) {
    for (const std::string& key : GetAssetKeys(*map, tiles)) check("maps/" + map->Id, key);
  }
  const auto checkSound = [&](const std::string& place, const SoundTypeData& sound) {
    check(place, sound.AudioClipKey.empty() ? Engine::EnumName(sound.SoundType) : sound.AudioClipKey);
    for (const std::string& key : sound.MoreClipKeys) check(place, key);
  };
  for (const auto& [map, music] : config.SoundsConfig.MapSoundsByMapId)
    checkSound("SoundsConfig.MapSoundsByMapId", music);
  for (const SoundTypeData& sound : config.SoundsConfig.SoundsData)
    checkSound("SoundsConfig.SoundsData", sound);
  const auto checkSprite = [&](const std::string& place, const std::string& key) {
    if (!assets.Has(Engine::Sprite::AssetKind, key)) problems.Add(place, "there is no sprite {}", key);
  };
  // Journeys and raids show them. Nobody sees the only planet of a game without either.
  const std::vector<PlanetConfig>& planets = config.PlanetsConfig.Planets;
  const bool areShown = planets.size() > 1 || !config.FeaturesConfig.RaidsConfig.Planets.empty();
  for (const PlanetConfig& planet : planets) {
    if (areShown && (!planet.Image || planet.NameKey.empty()))
      problems.Add("PlanetsConfig: " + planet.Id, "it needs a NameKey and an Image");
  }
  for (const GearChestConfig& chest : config.ShopConfig.GearChestsConfig.Chests) {
    for (const bool isOpen : {false, true})
      checkSprite("ShopConfig.GearChestsConfig", GetGearChestAssetKey(chest.RarityType, isOpen));
  }
  // The sprites of skins and tools have the same names as these prefabs.
  const auto checkModel = [&](const std::string& place, const std::string& key) {
    if (!assets.Has(Engine::Prefab::AssetKind, key)) problems.Add(place, "there is no prefab {}", key);
    checkSprite(place, key);
  };
  for (const SkinConfig& skin : config.SkinsConfig.Configs) checkModel("SkinsConfig", GetSkinAssetKey(skin));
  for (const ToolConfig& tool : config.ToolsConfig.Tools) {
    for (size_t tier = 0; tier < tool.Tiers.size(); ++tier)
      checkModel("ToolsConfig", GetToolAssetKey(tool.ToolType, static_cast<int>(tier)));
  }
  return problems.All();
}

std::vector<std::string> CheckPlanetCells(const PlanetsConfig& planets, const Engine::JsonValue& window) {
  const Engine::JsonValue* const fields = window.Find("PlanetWindow");
  const Engine::JsonValue* const cells = fields ? fields->Find("Cells") : nullptr;
  const int count = cells ? static_cast<int>(cells->Elements().size()) : 0;
  Problems problems;
  std::set<int> taken;
  for (const PlanetConfig& planet : planets.Planets) {
    const std::string place = "PlanetsConfig: " + planet.Id;
    if (planet.Index < 0 || planet.Index >= count)
      problems.Add(place, "Index {}: prefabs/windows/PlanetWindow.json has {} Cells", planet.Index, count);
    if (!taken.insert(planet.Index).second) problems.Add(place, "Index {} is another planet's", planet.Index);
  }
  return problems.All();
}

}  // namespace Varnholt::Common
