/*
 * Keeps the health of the hero and the monsters: messages from the client bring blows and state
 * changes, and each update then heals. A blow runs through TakeDamage, and when health reaches
 * zero through Die, which buries a monster, gives its loot, sends the death and publishes an
 * event. The times of the last blow, the last healing and the death are stored on the units, where
 * the healing here and the respawn system read them. Every change by healing goes through
 * ChangeHealth, so that the client hears of it.
 */
#include "App/Server/Units/UnitHealth.h"

#include <set>

#include "App/Common/Bonuses/BonusManager.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Map.h"
#include "App/Common/Components/MapObjects.h"
#include "App/Common/Components/Units.h"
#include "App/Common/Components/Values.h"
#include "App/Common/Entities/EntityRegistry.h"
#include "App/Common/Events/EventManager.h"
#include "App/Common/Events/UnitEvents.h"
#include "App/Common/Messages/UnitMessages.h"
#include "App/Common/Saves/IStorageManager.h"
#include "App/Common/Systems/S_MessageBase.h"
#include "App/Common/Systems/SystemGroups.h"
#include "App/Server/MapObjects/MapObjectsChangesManager.h"
#include "App/Server/Units/KillBonus.h"
#include "App/Server/Units/MonsterLoot.h"
#include "Configs/Bonuses/BonusType.h"
#include "Configs/Hero/HeroConfig.h"
#include "Configs/Maps/MapConfig.h"
#include "Configs/Monsters/MonsterConfig.h"
#include "Engine/Core/Clock.h"
#include "Vocabulary/EngineLoggerUtils.h"

namespace Varnholt::Server {

using namespace Common;

namespace {

using Engine::Entity;

constexpr auto LogTag = "Server Health system";

// How much health one step of healing gives.
float Heal(float share, float health, float maxHealth) {
  // Limited to what is missing: a share of 0.1 of 100 is 10, but at 95 health only 5 is given.
  const float heal = share * maxHealth;
  return heal < maxHealth - health ? heal : maxHealth - health;
}

class S_UnitHealth final : public S_MessageBase {
  void OnCreate() override {
    On(&S_UnitHealth::TakeDamage);
    On(&S_UnitHealth::TakeOverState);
    On(&S_UnitHealth::ChangeMonsterState);
    On(&S_UnitHealth::EnableMonsterElsewhere);
    On(&S_UnitHealth::ChangePeacefulState);
  }

  void OnUpdate() override {
    // Blows come before healing, so a hit in this update already holds back the hero's healing.
    HandleMessages();
    HealHero();
    HealMonsters();
  }

  void TakeDamage(const UnitDamageNetworkMessage& blow) {
    Engine::World& world = GetWorld();
    const Entity target = Find(blow.TargetEntityId);
    // The dead die no second death.
    if (!target || !world.IsEnabled<C_IsAlive>(target)) return;
    const Entity hero = world.SingleEntity<C_HeroTag>();
    auto& bonuses = ServicesOf(world).Need<BonusManager>();
    // After a revival monsters let the hero be, until he strikes one.
    if (world.Has<C_MonsterTag>(target) &&
        bonuses.IsFeaturedBonusActivated(BonusFeatureType::Respawn, BonusType::BusyTime, hero))
      bonuses.RemoveBonus(BonusFeatureType::Respawn, BonusType::BusyTime, hero);

    float& health = world.At<C_HealthPoints>(target).HealthPoints;
    health -= blow.Value;
    // HealHero waits for a delay after this moment, so every blow starts that delay again.
    world.At<C_LastTakenDamage>(target).Time = GetClock().UtcNow();
    if (auto* const source = world.Get<C_LastDamageSourceType>(target))
      source->LastDamageSourceType = KindOf(Service<EntityRegistry>().GetEntity(blow.SourceEntityId));
    if (health <= 0) {
      // Health never stays below zero. With 7 left, a blow of 10 gives -3, which becomes 0.
      health = 0;
      Die(target, blow);
    }
    // Comes after Die, so that a deadly blow is saved with the hero already dead.
    if (target == hero && IsHeroHealthKept()) Save(hero);
  }

  // Anything that is neither monster nor obstacle counts as None.
  DamageSourceType KindOf(Entity source) const {
    if (GetWorld().Has<C_MonsterTag>(source)) return DamageSourceType::Monster;
    return GetWorld().Has<C_ObstacleTag>(source) ? DamageSourceType::Obstacle : DamageSourceType::None;
  }

  void Die(Entity unit, const UnitDamageNetworkMessage& blow) {
    Engine::World& world = GetWorld();
    // S_UnitRespawn counts a monster's waiting time from this moment.
    world.At<C_IsAlive>(unit).LastDeathTime = GetClock().UtcNow();
    world.Enable<C_IsAlive>(unit, false);
    // A dead unit can come back only once the player has seen it vanish.
    world.Enable<C_CanRespawn>(unit, false);
    UnitDeathNetworkMessage death{.EntityId = blow.TargetEntityId, .LastDamageEntity = blow.SourceEntityId};
    if (world.Has<C_MonsterTag>(unit)) {
      // The burial comes first because it finds out whether this is a repeated death, and GiveLoot
      // chooses the list of loot by that.
      death.HasBeenKilledOnce = BuryMonster(unit, blow.TargetEntityId);
      death.Loot = GiveLoot(world, unit, death.HasBeenKilledOnce);
    }
    Send(death);
    // A unit without the monster tag is taken to be the hero, and the rest concerns monsters only.
    if (!world.Has<C_MonsterTag>(unit)) return Service<EventManager>().Publish(HeroDeathEvent{});
    RewardKillByGear(world);
    Service<EventManager>().Publish(
        MonsterKillEvent{world.At<C_MonsterConfig>(unit).Config->Type, blow.TargetEntityId});
  }

  // Gives whether the monster had died before.
  bool BuryMonster(Entity monster, int id) {
    Engine::World& world = GetWorld();
    if (world.At<C_MonsterConfig>(monster).Config->HasOnlyOneLife) {
      world.Add<C_RemoveTag>(monster);
      // The client may still send messages about this monster. Its number is kept so that Find
      // does not report them as errors.
      _removedUnits.insert(id);
    }
    MonsterState& state = world.At<C_MonsterState>(monster).State;
    // The first death changes the state, saves it and gives false; the next one finds WasDead and
    // gives true. If ChangeMonsterState sets another state in between, the next death counts as a
    // first one again.
    if (state == MonsterState::WasDead) return true;
    state = MonsterState::WasDead;
    Save(monster);
    return false;
  }

  void TakeOverState(const UnitStateNetworkMessage& message) {
    // The state starts afresh even when the unit was already in it, because the process is set to
    // JustStarted each time.
    if (const Entity unit = Find(message.EntityId))
      GetWorld().At<C_UnitState>(unit) = {message.State, ProcessState::JustStarted};
  }

  void ChangeMonsterState(const ChangeMonsterStateNetworkMessage& message) {
    const Entity monster = Find(message.EntityId);
    if (!monster) return;
    GetWorld().At<C_MonsterState>(monster).State = message.State;
    // The respawn system only picks monsters with this component enabled, so a dead or not yet
    // living monster that becomes Spawned can now appear.
    if (message.State == MonsterState::Spawned) GetWorld().Enable<C_CanRespawn>(monster);
    Save(monster);
  }

  void EnableMonsterElsewhere(const RequestEnableMonsterNetworkMessage& request) {
    Service<MapObjectsChangesManager>().EnableMonster(request.MonsterFullIdTag);
  }

  void ChangePeacefulState(const ChangeUnitPeacefulStateNetworkMessage& message) {
    const Entity unit = Find(message.UnitEntityId);
    if (!unit) return;
    GetWorld().Enable<C_PeacefulStateTag>(unit, message.PeacefulState);
    Save(unit);
  }

  // On some maps only gear heals the hero, and he keeps his wounds when he leaves.
  bool IsHeroHealthKept() const {
    // This one modifier decides both whether healing needs the regeneration tag and whether each
    // change of the hero's health is saved.
    return GetWorld().Single<C_CurrentMapConfig>().MapConfig->MapProperties.HasMapModifier(
        MapBehaviorModifierType::HeroHealthRecoverOnlyWithBonus);
  }

  void HealHero() {
    Engine::World& world = GetWorld();
    const Entity hero = world.SingleEntity<C_HeroTag>();
    if (!world.IsEnabled<C_IsAlive>(hero)) return;
    if (IsHeroHealthKept() && !world.Has<C_HealthRegenerationTag>(hero)) return;
    const HeroConfig& config = *world.At<C_HeroConfig>(hero).HeroConfig;
    const float health = world.At<C_HealthPoints>(hero).HealthPoints;
    const float maxHealth = static_cast<float>(world.At<C_MaxHP>(hero).Value);
    const Engine::DateTime now = GetClock().UtcNow();
    Engine::DateTime& lastHeal = world.At<C_LastHealTime>(hero).Time;
    if (health > maxHealth) {
      // Health above the maximum, for instance after the maximum has dropped, is cut at once and
      // without a cooldown. The value is then negative: 120 of 100 gives -20.
      ChangeHealth(hero, maxHealth - health);
    } else if (health < maxHealth && lastHeal.AddSeconds(config.HealthRecoveryTickCooldown) < now &&
               world.At<C_LastTakenDamage>(hero).Time.AddSeconds(config.HealthRecoveryDelayCooldown) < now) {
      // Reached only when both the time since the last step and the time since the last blow have
      // passed. With a tick of 1 second and a delay of 5, a blow stops healing for 5 seconds, and
      // then it goes on second by second.
      lastHeal = now;
      ChangeHealth(hero, Heal(config.HealthRecoverySpeedPercent, health, maxHealth));
    }
  }

  void HealMonsters() {
    constexpr double TimeBetweenTicks = 1;
    const Engine::DateTime now = GetClock().UtcNow();
    for (auto [monster, state, maxHealth, health, type, lastHeal] :
         GetWorld()
             .Query<const C_UnitState, const C_MaxHP, const C_HealthPoints, const C_MonsterTypeConfig,
                    C_LastHealTime>()
             .With<C_MonsterTag, C_IsAlive>()) {
      const float most = static_cast<float>(maxHealth.Value);
      const bool isAtRest = state.State == UnitState::Idle || state.State == UnitState::Returning;
      // Monsters have no delay after a blow. What holds back their healing is their state: they
      // heal only while idle or on their way back, and at most about once a second.
      if (!isAtRest || health.HealthPoints >= most || lastHeal.Time.AddSeconds(TimeBetweenTicks) >= now)
        continue;
      lastHeal.Time = now;
      ChangeHealth(monster, Heal(type.TypeConfig->HealthRecoverySpeed, health.HealthPoints, most));
    }
  }

  // The value is a difference, not the new health, and the client gets the same difference.
  void ChangeHealth(Entity unit, float value) {
    GetWorld().At<C_HealthPoints>(unit).HealthPoints += value;
    Send(UnitHealNetworkMessage{GetWorld().At<C_EntityId>(unit).EntityId, value});
    if (GetWorld().Has<C_HeroTag>(unit) && IsHeroHealthKept()) Save(unit);
  }

  void Save(Entity unit) { Service<IStorageManager>().SaveData(unit); }
  // Null when there is no such unit. The log says so, unless the unit is gone for good: the client hears of
  // that a little later.
  Entity Find(int id) const {
    // Callers must check the result for null, whether or not an error was logged.
    const Entity unit = Service<EntityRegistry>().GetEntity(id);
    if (!unit && !_removedUnits.contains(id))
      EngineLoggerUtils::Error(LogTag, "Entity with id {} not found", id);
    return unit;
  }

  // The numbers of monsters that had only one life.
  std::set<int> _removedUnits;
};

}  // namespace

void AddUnitHealth(Engine::World& world) {
  AddSystems<CoreLogicGroup, S_UnitHealth>(world);
}

}  // namespace Varnholt::Server
