/*
 * Describes the records of a map, registers how map files are loaded, and searches a map that has
 * been loaded. The loader completes the tags before it hands the map out, so those who search by
 * tag find map ids already filled in. The searches go through the lists from the front and return
 * pointers into the map's own vectors, which hold only as long as the map lives and those lists
 * are not changed.
 */
#include "Configs/Maps/MapConfig.h"

#include "Configs/Lookup.h"
#include "Configs/ReadConfig.h"
#include "Engine/Render/Models/Material.h"

namespace Varnholt::Common {

DESCRIBE_WITH(MapPointConfig, .Inherits<PlacementConfig>(), FullIdTag, MapPointType, QuestPointerType,
              ArrowYPos);
DESCRIBE(MapProperties, MapType, Version, SpawnPoint, ChangedPlanetScenario, DefaultStartPlanetScenario,
         IsNeedLandingModule, ChangedPlanetTemplateScenario, StartOnPlanetTemplateScenario,
         LandingModuleTagId, HeroFromPosition, HeroFromRotation, HeroToPosition, HeroToAccuracy,
         OtherLocationPoints, OtherPlanetPoint, MainLocationPoint, MapBehaviorModifiers);
DESCRIBE(SpecialMapPropertiesConfig, NeedShowUnderwaterShader);
DESCRIBE(MapBackGroundConfig, BackgroundScale, BackgroundPosition, BackgroundMaterial,
         BackgroundShadowEnabled, BackgroundShadowScale, BackgroundShadowPosition, BackgroundShadowMaterial,
         SpecialProperties);
DESCRIBE(MapConfig, MapProperties, HexField, ResourceDeposits, Decors, Workbenches, Converters,
         ContractProviders, Monsters, Obstacles, StateableObstacles, OfferObjects, Chests, LockableObjects,
         MapPoints, Teleports, InteractionButtons, IsValidMap, MapBackGroundConfig);

bool MapProperties::HasMapModifier(MapBehaviorModifierType type) const {
  return std::find(MapBehaviorModifiers.begin(), MapBehaviorModifiers.end(), type) !=
         MapBehaviorModifiers.end();
}

namespace {

// The initializer does the work: it registers the loader while the program's globals are being set
// up.
const bool areMapsRegistered = Engine::RegisterAssetKind<MapConfig>(
    "maps", [](Engine::Assets& assets, const std::filesystem::path& file) {
      std::shared_ptr<MapConfig> map = ReadConfig<MapConfig>(assets, file);
      // Takes the map's Id for every tag without one, so it can only come after the map has been
      // read.
      map->CompleteTags();
      return map;
    });

const MapPointConfig* FindPoint(const MapConfig& map, MapPointType type, const FullIdTag& tag) {
  const auto fits = [&](const MapPointConfig& point) {
    return point.MapPointType == type && point.FullIdTag == tag;
  };
  // The key is a whole condition here, so the value to look for is `true`: the first point for
  // which both type and tag fit is found.
  return FindFirst(map.MapPoints, fits, true);
}

}  // namespace

void MapConfig::CompleteTags() {
  // Only an empty map id is filled. A tag that names another map keeps it, and calling this again
  // for the same map changes nothing.
  const auto complete = [this](FullIdTag& tag) {
    if (tag.MapId.empty()) tag.MapId = Id;
  };
  const auto completeAll = [&](auto& list) {
    for (auto& item : list) complete(item.FullIdTag);
  };
  for (HexConfig& hex : HexField) {
    // A hex at 3, 4 without an id of its own gets "3_4".
    if (hex.FullIdTag.Id.empty()) hex.FullIdTag.Id = hex.Coords.ToText();
  }
  // A new list whose entries carry a FullIdTag needs its own line here, or its tags stay without a
  // map id.
  completeAll(HexField);
  completeAll(Workbenches);
  completeAll(Monsters);
  completeAll(Obstacles);
  completeAll(StateableObstacles);
  completeAll(OfferObjects);
  completeAll(Chests);
  completeAll(LockableObjects);
  completeAll(MapPoints);
  completeAll(Teleports);
  completeAll(InteractionButtons);
  // The spawner's monster has a tag of its own inside the object, which completeAll does not
  // reach.
  for (LockableObjectConfig& object : LockableObjects) {
    if (object.MonsterSpawner) complete(object.MonsterSpawner->MonsterConfig.FullIdTag);
  }
  // A teleport whose target names no map therefore leads to a spawn point on this same map.
  for (TeleportConfig& teleport : Teleports) complete(teleport.TargetSpawnPoint);
  // The key is the map where the quest's target lies, but the point is a place on this map, so a
  // missing map id is filled from Id and not from the key.
  for (auto& [mapId, point] : MapProperties.OtherLocationPoints) complete(point);
  complete(MapProperties.SpawnPoint);
  complete(MapProperties.LandingModuleTagId);
  complete(MapProperties.OtherPlanetPoint);
  complete(MapProperties.MainLocationPoint);
}

const HexConfig* MapConfig::GetHexConfig(HexCoords coords) const {
  return FindFirst(HexField, &HexConfig::Coords, coords);
}

const MapPointConfig* MapConfig::GetHeroSpawnPoint(const FullIdTag& tag) const {
  return FindPoint(*this, MapPointType::HeroSpawnPoint, tag);
}

const MapPointConfig* MapConfig::GetMapPointConfigForQuestPointerByFullId(const FullIdTag& tag) const {
  return FindPoint(*this, MapPointType::QuestPointer, tag);
}

const WorkbenchConfig* MapConfig::GetWorkbenchConfig(const std::string& id) const {
  // The id sits inside the tag, where a plain member pointer cannot reach it. The tag's map id
  // plays no part in the comparison.
  const auto tagId = [](const WorkbenchConfig& workbench) { return workbench.FullIdTag.Id; };
  return FindFirst(Workbenches, tagId, id);
}

const ConverterConfig* MapConfig::GetConverterConfig(int id) const {
  return FindFirst(Converters, &ConverterConfig::Id, id);
}

}  // namespace Varnholt::Common
