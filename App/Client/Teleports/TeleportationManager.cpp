/*
 * Turns a target spawn point into a C_Respawn request on the hero and, if it lies on another map,
 * also into a request to ClientGameManager. SetWorld has to come before Teleport, which does
 * nothing without a world; Reset drops both the world and the message subscription.
 */
#include "App/Client/Teleports/TeleportationManager.h"

#include "App/Client/Session/ClientGameManager.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Map.h"
#include "App/Common/Components/Units.h"
#include "App/Common/Messages/MessageDispatcher.h"
#include "App/Common/Messages/SessionMessages.h"
#include "App/Common/Services/DiContext.h"
#include "Configs/Maps/MapConfig.h"

namespace Varnholt::Client {

using namespace Common;

namespace {

void RequestRespawn(Engine::World& world, RespawnState state, const FullIdTag& spawnPoint) {
  const Engine::Entity hero = world.SingleEntity<C_HeroTag>();
  world.Add<C_Respawn>(hero, {.RequestedState = state, .SpawnPointId = spawnPoint});
  world.Enable<C_Respawn>(hero);
}

}  // namespace

void TeleportationManager::SetWorld(Engine::World& world) {
  _world = world;
  _mapRequests = ServicesOf(world).Get<AMessageDispatcher>()->Subscribe<ChangeMapRequestNetworkMessage>(
      [](const Borrowed<ChangeMapRequestNetworkMessage>& request) {
        // The message names a map but no spawn point, hence the empty target.
        ManagerFactory::Get<ClientGameManager>().RequestToMoveToAnotherMap(request->MapId, std::nullopt);
      });
}

void TeleportationManager::Reset() {
  _mapRequests = {};
  _world = nullptr;
}

void TeleportationManager::Teleport(const FullIdTag& target) {
  if (!_world) return;
  const bool isOnThisMap = _world->Single<C_CurrentMapConfig>().MapConfig->Id == target.MapId;
  isOnThisMap ? LocalTeleportation(target) : ChangeMap(target);
}

void TeleportationManager::LocalTeleportation(const FullIdTag& target) {
  const MapPointConfig* const point =
      _world->Single<C_CurrentMapConfig>().MapConfig->GetHeroSpawnPoint(target);
  // Leaves before anything on the hero is changed, so that an unknown target does not take
  // C_CanRespawn from him.
  if (!point) return;
  _world->Enable<C_CanRespawn>(_world->SingleEntity<C_HeroTag>(), false);
  RequestRespawn(*_world, RespawnState::Placed, point->FullIdTag);
}

void TeleportationManager::ChangeMap(const FullIdTag& target) {
  // The spawn point stays empty because the target belongs to the other map; it travels with the
  // map request instead.
  RequestRespawn(*_world, RespawnState::DespawnJustStarted, {});
  ManagerFactory::Get<ClientGameManager>().RequestToMoveToAnotherMap(target.MapId, target);
}

}  // namespace Varnholt::Client
