/*
 * Fills the "Maps" page with two grids of buttons, both built from the game config at the time the
 * page is added. The first asks the client's game manager to move to a map. The second hands a
 * raid level to StartRaid, which works in the server world. Maps of the raid type are left out of
 * the first grid, since a raid has to be begun and not merely walked into.
 */
#include "App/Client/Session/ClientGameManager.h"
#include "App/Common/Components/Raids.h"
#include "App/Common/Raids/RaidLevels.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/DebugPages/DebugCheats.h"
#include "App/DebugPages/DebugPages.h"
#include "App/Server/Raids/RaidRules.h"
#include "Configs/GameConfig.h"
#include "Engine/Ecs/World.h"

namespace Varnholt {

using namespace Common;

namespace {

// Whatever the hero's level, for nothing. He has to end another raid first.
void StartRaid(Engine::World& server, const RaidLevelConfig& level) {
  const Engine::Entity raids = server.SingleEntity<C_RaidTag>();
  if (server.Has<C_RaidLevelLocator>(raids)) return;
  // The level's own minimum is passed in place of the hero's level, and it has to be set before
  // the raid begins.
  UpdateActualRaidLevel(server, raids, level.MinHeroLevel);
  Server::BeginRaid(server, RaidLevelStartType::Ads);
}

}  // namespace

void AddMapsPage(const KW::DebugElementsHandler& tabs) {
  const GameConfig& config = ManagerFactory::Get<ConfigManager>().GetGameConfig();
  const KW::DebugElementsHandler page = tabs.AddPage("Maps");
  const KW::DebugElementsHandler maps = page.AddPanelGrid("Maps");
  for (const std::shared_ptr<MapConfig>& map : config.MapConfigs) {
    if (map->MapProperties.MapType == MapType::Raid) continue;
    maps.AddButton(map->Id, [id = map->Id] {
      ManagerFactory::Get<Client::ClientGameManager>().RequestToMoveToAnotherMap(id, std::nullopt);
    });
  }
  const KW::DebugElementsHandler raids = page.AddPanelGrid("Raids");
  for (const RaidPlanetConfig& planet : config.FeaturesConfig.RaidsConfig.Planets) {
    // The handler keeps a reference into the config, so the config has to outlive the buttons.
    for (const RaidLevelConfig& level : planet.Levels)
      raids.AddButton(level.Map.Key, OnServer([&level](Engine::World& server) { StartRaid(server, level); }));
  }
}

}  // namespace Varnholt
