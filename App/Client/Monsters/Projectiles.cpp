#include "App/Client/Monsters/Projectiles.h"

#include <glm/gtx/norm.hpp>

#include "App/Client/Hero/HeroAttack.h"
#include "App/Client/Monsters/ProjectileView.h"
#include "App/Client/Settings/SettingsManager.h"
#include "App/Client/Vibration/VibrationManager.h"
#include "App/Common/Components/Colliders.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Lockables.h"
#include "App/Common/Components/Map.h"
#include "App/Common/Services/DiContext.h"
#include "App/Common/Systems/SystemGroups.h"
#include "Configs/Hexes/TileRegistry.h"
#include "Configs/Monsters/MonsterType.h"
#include "Engine/Core/Clock.h"
#include "Engine/Scene/Prefab.h"
#include "Engine/Scene/SceneObject.h"
#include "KW/Pooling/PrefabPool.h"
#include "Vocabulary/ColliderOverlaps.h"
#include "Vocabulary/ErrorOnce.h"
#include "Vocabulary/HexCoords.h"
#include "Vocabulary/HexGrid.h"

namespace Varnholt::Client {

using namespace Common;

void LaunchProjectile(Engine::World& world, Engine::Entity monster, const Engine::SceneObject& hand) {
  const MonsterTypeConfig& type = *world.At<C_MonsterTypeConfig>(monster).TypeConfig;
  const MonstersSettings& settings =
      ServicesOf(world).Need<SettingsManager>().GetGameSettings().MonstersSettings;
  const Engine::Prefab* const prefab = settings.GetMonsterViewSettings(type.Type).ProjectilePrefab.Get();
  // A projectile that the player cannot see must not hurt him.
  if (!prefab)
    return ErrorOnce("LaunchProjectile",
                     fmt::format("Monster setting does not contain a projectile prefab for monster type'{}'",
                                 Engine::EnumName(type.Type)));

  C_Transform place{.Position = hand.GetTransform().Position()};
  const glm::vec3 ahead = hand.GetTransform().Rotation() * glm::vec3(0, 0, 1);
  place.Rotation = Engine::LookRotation({ahead.x, 0, ahead.z}).value_or(place.Rotation);

  const Engine::Entity projectile = world.Create("projectile");
  world.Add<C_ProjectileTag>(projectile);
  world.Add<C_Transform>(projectile, place);
  world.Add<C_ProjectileData>(projectile, {.Config = &type.RangedAttackConfig->ProjectileConfig,
                                           .SourceEntityId = world.At<C_EntityId>(monster).EntityId,
                                           .Damage = type.AttackConfig.Damage,
                                           .StartPosition = place.Position});
  ProjectileView& view = KW::PrefabPool::InstanceGlobal().Spawn<ProjectileView>(*prefab);
  world.Add<C_ProjectileView>(projectile, {view});
  view.Start(place);
}

namespace {

using Engine::Entity;

float RadiusOf(const ColliderConfig& collider) {
  return collider.Type == ColliderType::Circle ? collider.Radius : collider.Width;
}

class S_ProjectileInteraction final : public Engine::System {
  void OnUpdate() override {
    for (auto [projectile, data, transform] :
         GetWorld().Query<const C_ProjectileData, const C_Transform>().With<C_ProjectileTag>()) {
      if (HasLanded(data, transform) || glm::distance2(transform.Position, data.StartPosition) >
                                            data.Config->FlyDistance * data.Config->FlyDistance)
        GetWorld().Destroy(projectile);
    }
  }

  // A quick one flies further in a frame than the hero is wide, so its way counts, too.
  bool HasLanded(const C_ProjectileData& data, const C_Transform& transform) {
    constexpr float Step = 0.5f;
    const float way = std::min(data.Config->FlySpeed * static_cast<float>(GetClock().FrameTime()),
                               glm::distance(transform.Position, data.StartPosition));
    for (int i = static_cast<int>(way / Step); i >= 0; --i) {
      const glm::vec3 place =
          transform.Position - transform.Rotation * glm::vec3(0, 0, Step * static_cast<float>(i));
      const ColliderData body{.Transform = {.Position = {place.x, 0, place.z}},
                              .WidthOrRadius = RadiusOf(data.Config->Collider)};
      if (MeetsObstacle(body)) return true;
      if (!MeetsHero(body)) continue;
      HitHero(data);
      return true;
    }
    return false;
  }

  // Trees and rocks give cover, and so does land that nobody can walk on.
  bool MeetsObstacle(const ColliderData& body) const {
    const HexCoords coords = HexCoords::FromPoint(body.Transform.Position);
    const std::array<HexCoords, 6> neighbours = coords.GetNeighbours();
    return MeetsHex(body, coords) || std::any_of(neighbours.begin(), neighbours.end(),
                                                 [&](HexCoords next) { return MeetsHex(body, next); });
  }

  bool MeetsHex(const ColliderData& body, HexCoords coords) const {
    Engine::World& world = GetWorld();
    const Entity hex = world.Single<C_HexesCache>().Find(coords.ToId());
    if (!world.Has<C_LockableShowState_Shown>(hex) || !world.Has<C_LockableLockState_Unlocked>(hex))
      return false;
    const float room = HexGrid::InnerRadius - body.WidthOrRadius;
    if (!world.At<C_HexConfig>(hex).TileConfig->IsWalkable &&
        glm::distance2(coords.ToFloat3(), body.Transform.Position) < room * room)
      return true;
    const auto* const children = world.Get<CS_HexChildrenGO>(hex);
    return children && std::any_of(children->begin(), children->end(), [&](const CS_HexChildrenGO& child) {
             return world.IsEnabled<CS_Collider>(child.GOEntity) &&
                    AreCollidersOverlaps(body, world.At<CS_Collider>(child.GOEntity));
           });
  }

  bool MeetsHero(const ColliderData& body) const {
    const Entity hero = GetWorld().SingleEntity<C_HeroTag>();
    return AreCollidersOverlaps(body, GetWorld().At<CS_Collider>(hero));
  }

  void HitHero(const C_ProjectileData& data) {
    Engine::World& world = GetWorld();
    const Entity hero = world.SingleEntity<C_HeroTag>();
    if (!world.IsEnabled<C_IsAlive>(hero)) return;
    const glm::vec3 place = world.At<CS_Collider>(hero).at(0).Collider.Transform.Position;
    DamageHero(world, data.SourceEntityId, place, data.Damage, DamageSourceType::Monster);
    ServicesOf(world).Need<VibrationManager>().PlayVibration(VibrationPlacement::HitHero);
  }
};

class S_MoveProjectile final : public Engine::System {
  void OnUpdate() override {
    const float seconds = static_cast<float>(GetClock().FrameTime());
    for (auto [projectile, data, transform, holder] :
         GetWorld()
             .Query<const C_ProjectileData, C_Transform, const C_ProjectileView>()
             .With<C_ProjectileTag>()) {
      transform.Position += transform.Rotation * glm::vec3(0, 0, data.Config->FlySpeed * seconds);
      holder.View->Follow(transform);
    }
  }
};

class S_DestroyProjectile final : public Engine::System {
  void OnUpdate() override {
    for (auto [projectile, holder] : GetWorld().Query<const C_ProjectileView>().None<C_ProjectileTag>())
      End(projectile, holder);
  }
  void OnDestroy() override {
    for (auto [projectile, holder] : GetWorld().Query<const C_ProjectileView>()) End(projectile, holder);
  }

  void End(Entity projectile, const C_ProjectileView& holder) {
    if (holder.View) holder.View->End();
    GetWorld().Remove<C_ProjectileView>(projectile);
  }
};

}  // namespace

void AddProjectiles(Engine::World& world) {
  AddSystems<CoreLogicGroup, S_ProjectileInteraction>(world);
  AddSystems<ViewGroup, S_MoveProjectile>(world);
  AddSystems<CleanupGroup, S_DestroyProjectile>(world);
}

}  // namespace Varnholt::Client
