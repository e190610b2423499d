/*
 * Follows the hero's respawn state on the current map, opens the RevivePopup when he has fallen
 * and passes the player's choice to the server. SetWorld must come first, since it stores the
 * world and subscribes to the hero's C_Respawn. The popup then calls Respawn, which sets the spawn
 * point, sends the request and reports the way chosen.
 */
#include "App/Client/Revive/HeroRespawnManager.h"

#include "App/Adapter/SendToOtherSide.h"
#include "App/Client/Revive/RevivePopup.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Map.h"
#include "App/Common/Raids/RaidLevels.h"
#include "App/Common/Services/DiContext.h"
#include "Configs/Maps/MapConfig.h"
#include "ThirdPartyIntegration/Analytics/AnalyticsController.h"
#include "ThirdPartyIntegration/Analytics/PlayAnalytics.h"

namespace Varnholt::Client {

using namespace Common;

namespace {

// The analytics know the ways to rise again by these names.
const char* NameOf(RespawnType way) {
  switch (way) {
    case RespawnType::HardCurrency: return "Skipit";
    case RespawnType::Ads: return "Ad";
    default: return "Base";
  }
}

const MapProperties& PropertiesOf(Engine::World& world) {
  return world.Single<C_CurrentMapConfig>().MapConfig->MapProperties;
}

}  // namespace

void HeroRespawnManager::SetWorld(Engine::World& world) {
  // Drops the subscription to the former world before _world changes, because its callback reads
  // _world.
  Reset();
  _world = world;
  // The world is kept even on a raid, so Respawn works there too; just the popup is not opened
  // from here.
  if (IsOnRaid(world)) return;
  // A loop, so that a world without a hero simply gets no subscription.
  for (auto [hero] : world.Query<>().With<C_HeroTag>()) {
    _changes = ServicesOf(world).Need<ChangesManager>().SubscribeWithoutInvoke<C_Respawn>(
        hero, [this] { OnRespawnStateChanged(); });
  }
}

void HeroRespawnManager::Reset() {
  _changes = {};
  _world = nullptr;
}

void HeroRespawnManager::OnRespawnStateChanged() {
  const Engine::Entity hero = _world->SingleEntity<C_HeroTag>();
  // Other changes of C_Respawn arrive here as well. The popup needs both: the state Despawned and
  // a hero who is not alive.
  if (_world->At<C_Respawn>(hero).CurrentState == RespawnState::Despawned &&
      !_world->IsEnabled<C_IsAlive>(hero))
    ManagerFactory::Get<UIManager>().Windows.Open<RevivePopup>();
}

void HeroRespawnManager::Respawn(RespawnType way) {
  if (!_world) return;
  const bool isAtBase = way == RespawnType::Base;
  // An empty tag stands for no spawn point, as he then gets up where he lies.
  _world->At<C_Respawn>(_world->SingleEntity<C_HeroTag>()).SpawnPointId =
      isAtBase ? PropertiesOf(*_world).SpawnPoint : FullIdTag{};
  SendToOtherSide(*_world, RequestRespawnHeroNetworkMessage{way});
  ManagerFactory::Get<AnalyticsController>().SendEvent(PlayerRevivedParamContainer{NameOf(way)});
}

}  // namespace Varnholt::Client
