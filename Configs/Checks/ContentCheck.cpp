#include "Configs/Checks/ContentCheck.h"

#include <algorithm>
#include <set>

#include "Configs/Checks/ContentWalk.h"
#include "Configs/Checks/ContractChecks.h"
#include "Configs/Checks/FeatureChecks.h"
#include "Configs/Checks/LimitsCheck.h"
#include "Configs/Checks/MapChecks.h"
#include "Configs/Checks/TypeChecks.h"
#include "Configs/Checks/VisitMapObjects.h"
#include "Configs/GameConfig.h"
#include "Configs/Hexes/TileRegistry.h"
#include "Configs/Lookup.h"
#include "Configs/SaveVersion.h"
#include "Vocabulary/HexGrid.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Common {
namespace {

// With a lower number, the newest migration would run over saves that need none. With a higher one, the next
// version that is right again would take all saves for those of a newer game.
void CheckVersion(const GameConfig& config, Problems& problems) {
  if (config.ContentVersion != SaveVersion)
    problems.Add("config/ContentVersion.json", "it must be {}, the number of the newest migration",
                 SaveVersion);
}

// Without an address, the game would ask nobody and wait for the answer. Settings from afar may take
// PlayWithoutInternet away at any time.
void CheckInternet(const InternetConfig& internet, Problems& problems) {
  if (internet.ReachabilityAddresses.empty())
    problems.Add("InternetConfig.ReachabilityAddresses", "one is the least");
}

void CheckHero(const GameConfig& config, Problems& problems) {
  const HeroConfig& hero = config.HeroConfig;
  const float radius = hero.ColliderData.Radius, evasion = hero.EvasionInPersent;
  if (radius <= 0) problems.Add("HeroConfig.ColliderData", "the hero needs a body");
  for (const auto& [field, distance] :
       {std::pair("GatherDistance", hero.GatherDistance), std::pair("AttackDistance", hero.AttackDistance)}) {
    if (distance <= radius)
      problems.Add(fmt::format("HeroConfig.{}", field),
                   "it must be more than his Radius, {}, to reach anything", radius);
  }
  if (evasion > 2 || (evasion > 0 && evasion < 1))
    problems.Add("HeroConfig.EvasionInPersent",
                 "it is a factor from 1 to 2: with 1.1 one blow in ten misses");
  for (const ToolType type : {ToolType::Sword, ToolType::Axe, ToolType::Pickaxe}) {
    const ToolConfig* const tool = FindLast(config.ToolsConfig.Tools, &ToolConfig::ToolType, type);
    if (!tool || tool->Tiers.empty())
      problems.Add("ToolsConfig", "{} needs its first tier: the hero always has one", Engine::EnumName(type));
  }
}

// The hero stands on the next hex when he pays, and its locked side stops him.
void CheckPlatform(const GameConfig& config, Problems& problems) {
  const float distance = config.HexViewConfig.UnlockerPositionConfig.DistanceFromCenterToPlatform;
  if (distance + config.UnlockerPlatformViewConfig.Height / 2 <= HexGrid::InnerRadius) {
    problems.Add("HexViewConfig.UnlockerPositionConfig.DistanceFromCenterToPlatform",
                 "the platform must reach over the edge of its hex");
  }
}

void CheckEconomy(const GameConfig& config, Problems& problems) {
  if (!config.SkinsConfig.GetSkinConfig(config.SkinsConfig.DefaultSkinId)) {
    problems.Add("SkinsConfig.DefaultSkinId", "there is no such skin");
  }
}

void CheckTiles(const TileRegistry& tiles, Problems& problems) {
  CheckNames("registries/TileRegistry: Biomes", tiles.Biomes, problems);
  for (const BiomeConfig& biome : tiles.Biomes) {
    CheckNames(fmt::format("registries/TileRegistry: {}", biome.Name), biome.Tiles, problems);
  }
}

void CheckPlanets(const GameConfig& config, Problems& problems) {
  std::set<std::string> ids;
  for (const std::shared_ptr<MapConfig>& map : config.MapConfigs) {
    const std::string place = fmt::format("maps/{}", map->Id);
    if (!ids.insert(map->Id).second) problems.Add(place, "there is another map of this name");
    if (!config.PlanetsConfig.GetPlanetByMap(map->Id)) {
      problems.Add(place, "no planet has it among its Locations");
    }
  }
  if (config.PlanetsConfig.Planets.empty()) return problems.Add("PlanetsConfig", "there must be a planet");
  CheckNames("PlanetsConfig", config.PlanetsConfig.Planets, problems, &PlanetConfig::Id);
  for (const PlanetConfig& planet : config.PlanetsConfig.Planets) {
    const std::string place = "PlanetsConfig: " + planet.Id;
    if (!ids.contains(planet.MainLocation)) {
      problems.Add(place, "there is no map {}", planet.MainLocation);
    } else if (config.PlanetsConfig.GetPlanetByMap(planet.MainLocation) != &planet) {
      problems.Add(place, "its MainLocation {} must be among its own Locations only", planet.MainLocation);
    }
  }
}

// Saves find these objects by kind and id, whatever map they are on.
void CheckIdsOfAllMaps(const GameConfig& config, Problems& problems) {
  std::set<std::pair<std::string_view, std::string>> taken;
  for (const std::shared_ptr<MapConfig>& map : config.MapConfigs) {
    VisitObjectLists(*map, [&](std::string_view kind, const auto& list) {
      if constexpr (
          requires { list.front().FullIdTag; } && !requires { list.front().Id; }) {
        for (const auto& object : list) {
          const std::string& id = object.FullIdTag.Id;
          if (id.empty() || !taken.emplace(kind, id).second) {
            problems.Add(PlaceOf(*map, kind, object), "FullIdTag.Id must be its own among all maps");
          }
        }
      }
    });
  }
}

}  // namespace

std::vector<std::string> CheckContent(const GameConfig& config, const TileRegistry& tiles) {
  Problems problems;
  WalkContent(config, CheckLimits(problems));
  CheckVersion(config, problems);
  CheckInternet(config.InternetConfig, problems);
  CheckHero(config, problems);
  CheckPlatform(config, problems);
  CheckTypes(config, problems);
  CheckEconomy(config, problems);
  CheckFeatures(config, tiles, problems);
  CheckContracts(config, problems);
  CheckPlanets(config, problems);
  CheckTiles(tiles, problems);
  CheckIdsOfAllMaps(config, problems);
  for (const std::shared_ptr<MapConfig>& map : config.MapConfigs) {
    CheckHexes(*map, tiles, problems);
    CheckPlatforms(*map, config, tiles, problems);
    CheckPoints(*map, problems);
    CheckSpawnPoints(*map, tiles, problems);
    CheckObjects(*map, config, problems);
    CheckLinks(*map, config, problems);
    CheckRequirements(*map, problems);
    CheckOpening(*map, problems);
    CheckRoads(*map, config, tiles, problems);
  }
  return problems.All();
}

}  // namespace Varnholt::Common
