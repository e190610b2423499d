#include "Main/Play/Travel.h"

#include <algorithm>
#include <map>
#include <vector>

#include "App/Client/Hud/HudCover.h"
#include "App/Client/Planets/PlanetWindow.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Common/Components/Lockables.h"
#include "App/Common/Components/Map.h"
#include "App/Common/Components/MapObjects.h"
#include "App/Common/Services/ConfigManager.h"
#include "Configs/GameConfig.h"
#include "Engine/Ecs/World.h"
#include "Main/Play/Errands.h"

namespace Varnholt {

using namespace Common;

namespace {

const GameConfig& Config() {
  return ManagerFactory::Get<ConfigManager>().GetGameConfig();
}

// The maps that gates lead to, the nearest first, each with the one before it.
std::vector<std::pair<std::string, std::string>> FindRoutes(const std::string& start) {
  std::vector<std::pair<std::string, std::string>> routes{{start, ""}};
  for (size_t i = 0; i < routes.size(); ++i) {
    const std::string from = routes[i].first;
    for (const TeleportConfig& gate : Config().GetMapConfig(from).Teleports) {
      const std::string& to = gate.TargetSpawnPoint.MapId;
      const bool isKnown =
          std::any_of(routes.begin(), routes.end(), [&](const auto& route) { return route.first == to; });
      if (!isKnown) routes.emplace_back(to, from);
    }
  }
  return routes;
}

bool Gives(const MapConfig& map, ItemType item) {
  const GameObjectConfigs& types = Config().GameObjectConfigs;
  const auto isDeposit = [&](const ResourceDepositConfig& deposit) {
    // What never grows back may be used up by now.
    const ResourceDepositTypeConfig& type = types.GetResourceDepositType(deposit.Type);
    return type.ResourceType == item && !type.NonRecoverable;
  };
  const auto isConverter = [&](const ConverterConfig& converter) {
    return types.GetConverterTypeConfig(converter.ConverterType).Contract.Reward.ItemType == item;
  };
  return std::any_of(map.ResourceDeposits.begin(), map.ResourceDeposits.end(), isDeposit) ||
         std::any_of(map.Converters.begin(), map.Converters.end(), isConverter);
}

void GoThroughGate(Worker& worker, const std::string& mapId) {
  Engine::World& world = worker.World();
  for (auto [gate, holder] : world.Query<const C_TeleportConfig>()) {
    if (holder.Config->TargetSpawnPoint.MapId != mapId) continue;
    if (world.Has<C_LockableLockState_Unlocked>(gate)) {
      worker.StepInto(gate);
    } else {
      Open(worker, holder.Config->FullIdTag.ToString());
    }
    return;
  }
}

void FlyTo(Worker& worker, const std::string& mapId) {
  // The button makes way for those of whatever the hero stands before.
  if (!Client::UsedByHero::AllActive().empty()) {
    const MapConfig& here = CurrentMap(worker.World());
    worker.GoTo(Ground(here.GetHeroSpawnPoint(here.MapProperties.SpawnPoint)->Position()), 1);
    return;
  }
  worker.Rest();
  const PlanetConfig* const planet = Config().PlanetsConfig.GetPlanetByMap(mapId);
  if (!planet) throw std::runtime_error("No way leads to " + mapId);
  const bool isChoosing = ManagerFactory::Get<Client::UIManager>().Windows.IsOpened<Client::PlanetWindow>();
  worker.Press(isChoosing ? "PlanetWindow/Panel/Sky/" + planet->Id : "MenuPanel/Planets");
}

}  // namespace

const MapConfig& CurrentMap(Engine::World& world) {
  return *world.Single<C_CurrentMapConfig>().MapConfig;
}

bool TravelTo(Worker& worker, const std::string& mapId) {
  const std::string& here = CurrentMap(worker.World()).Id;
  if (here == mapId) return true;
  const auto routes = FindRoutes(here);
  const auto find = [&](const std::string& map) {
    return std::find_if(routes.begin(), routes.end(), [&](const auto& route) { return route.first == map; });
  };
  auto route = find(mapId);
  if (route == routes.end()) {
    FlyTo(worker, mapId);
    return false;
  }
  while (route->second != here) route = find(route->second);
  GoThroughGate(worker, route->first);
  return false;
}

std::string FindSource(Engine::World& world, ItemType item) {
  const std::string& here = CurrentMap(world).Id;
  std::vector<std::string> starts{here};
  for (const PlanetConfig& planet : Config().PlanetsConfig.Planets) starts.push_back(planet.MainLocation);
  for (const std::string& start : starts) {
    for (const auto& [map, before] : FindRoutes(start)) {
      if (map != here && Gives(Config().GetMapConfig(map), item)) return map;
    }
  }
  return {};
}

}  // namespace Varnholt
