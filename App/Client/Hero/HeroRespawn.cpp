#include "App/Client/Hero/HeroColliders.h"
#include "App/Client/Hero/HeroSystems.h"
#include "App/Client/Hexes/Walking.h"
#include "App/Client/Teleports/TeleportationManager.h"
#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Colliders.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Map.h"
#include "App/Common/Components/Units.h"
#include "App/Common/Services/DiContext.h"
#include "App/Common/Systems/SystemGroups.h"
#include "Configs/Maps/MapConfig.h"
#include "Vocabulary/C_Transform.h"

namespace Varnholt::Client {

using namespace Common;

namespace {

// The hero is never destroyed: he vanishes and appears, step by step. Rules request a step; the view requests
// the end of what it shows.
class S_HeroRespawn final : public Engine::System {
  void OnUpdate() override {
    Engine::World& world = GetWorld();
    const Engine::Entity hero = world.SingleEntity<C_HeroTag>();
    C_Respawn& respawn = world.At<C_Respawn>(hero);
    if (respawn.RequestedState == RespawnState::None) return;
    respawn.CurrentState = respawn.RequestedState;
    respawn.RequestedState = RespawnState::None;
    switch (respawn.CurrentState) {
      case RespawnState::DespawnJustStarted: respawn.RequestedState = RespawnState::Despawning; break;
      case RespawnState::DespawnJustFinished: respawn.RequestedState = RespawnState::Despawned; break;
      case RespawnState::Placed: respawn.RequestedState = RespawnState::SpawnJustStarted; break;
      case RespawnState::SpawnJustStarted:
        respawn.RequestedState = RespawnState::Spawning;
        Place(hero, respawn.SpawnPointId);
        world.Enable<C_IsAlive>(hero);
        world.Enable<CS_Collider>(hero);
        break;
      case RespawnState::SpawnJustFinished: world.Enable<C_Respawn>(hero, false); break;
      default: break;
    }
    ServicesOf(world).Need<ChangesManager>().AppendChanges<C_Respawn>(hero);
  }

  // Without a spawn point the hero rises where he fell. On land that is closed he could not take a step, so
  // there the map begins anew.
  void Place(Engine::Entity hero, const FullIdTag& spawnPoint) {
    Engine::World& world = GetWorld();
    const MapConfig& map = *world.Single<C_CurrentMapConfig>().MapConfig;
    if (!spawnPoint.MapId.empty() && spawnPoint.MapId != map.Id)
      return ServicesOf(GetWorld()).Need<TeleportationManager>().Teleport(FullIdTag(spawnPoint));
    const MapPointConfig* point = map.GetHeroSpawnPoint(spawnPoint);
    if (point && !IsOnOpenLand(world, point->Position()))
      point = map.GetHeroSpawnPoint(map.MapProperties.SpawnPoint);
    if (!point) return;
    C_Transform& transform = world.At<C_Transform>(hero);
    transform.Position = point->Position();
    transform.Rotation = point->Rotation();
    UpdateHeroColliders(world, hero);
  }
};

}  // namespace

void AddHeroRespawn(Engine::World& world) {
  AddSystems<CoreLogicGroup, S_HeroRespawn>(world);
}

}  // namespace Varnholt::Client
