/*
 * Builds the monsters, both those listed in the map config and those that other generators ask for
 * through GenerateMonster. A monster that is dead for good or has no hex gives a null entity. For
 * the others the type config gives the values and the attack, while the record or the monster's
 * own config gives the state. The helpers each add one group of components to the same builder,
 * and a caller may change the state, level or health of the finished monster afterwards.
 */
#include "App/Common/Components/Colliders.h"
#include "App/Common/Components/Units.h"
#include "App/Common/Components/Values.h"
#include "App/Common/Components/Views.h"
#include "App/Common/Saves/GameSerializable.h"
#include "App/Common/WorldCreation/Generators/FindMapObjects.h"
#include "App/Common/WorldCreation/Generators/MapObjectGenerators.h"
#include "App/Common/WorldCreation/MapObjectBuilder.h"
#include "Configs/GameConfig.h"
#include "Configs/Lookup.h"
#include "Configs/Monsters/MonsterType.h"
#include "Engine/Core/Clock.h"

namespace Varnholt::Common {
namespace {

// Being dead in the record is not enough: the monster must also have only one life, or the map
// must forbid respawning. Otherwise it is built again and keeps its saved state.
bool IsDeadForGood(const MapConfig& map, const MonsterConfig& config, const MonsterSerializable* saved) {
  return saved && saved->State == MonsterState::WasDead &&
         (config.HasOnlyOneLife ||
          map.MapProperties.HasMapModifier(MapBehaviorModifierType::WithoutRespawnMonsters));
}

// A saved Hidden is not taken over; the config decides anew. If the config does not hide the
// monster, it becomes Spawned, and AddSpawner hides it again while its lockable object is not
// shown.
MonsterState StateOf(const MonsterConfig& config, const MonsterSerializable* saved) {
  if (saved && saved->State != MonsterState::Hidden) return saved->State;
  return config.IsHidden ? MonsterState::Hidden : MonsterState::Spawned;
}

// Values start from the type at full health; the record is not asked. AddSpawner may replace the
// level and the health later.
void AddValues(MapObjectBuilder& monster, const MonsterTypeConfig& type) {
  const int maxHealth = static_cast<int>(type.MaxHealth);
  monster.Add(C_MaxHP{{.Base = maxHealth, .IsNeedRecalculate = false, .Value = maxHealth}},
              C_HealthPoints{type.MaxHealth}, C_Level{type.Level});
  monster.Add(C_MoveSpeed{{type.Speed}}, C_RespawnTime{{type.RespawnCooldown}},
              C_InteractionSpeed{{type.AttackSpeedMultiplier}}, C_AttentionRange{{type.AttentionRange}},
              C_LootMultiplier{{1}}, C_CalculatableValueDirtyTag{});
}

void AddLife(MapObjectBuilder& monster, const MonsterConfig& config, const MonsterSerializable* saved) {
  const MonsterState state = StateOf(config, saved);
  monster.Add(C_MonsterState{state}, C_UnitState{}, C_InRangeFlags{}, C_LastHealTime{}, C_LastTakenDamage{});
  // Hidden is the one state that switches this off at the start.
  monster.AddSwitched(C_IsAlive{}, state != MonsterState::Hidden);
  monster.AddSwitched(C_CanRespawn{}, !config.HasOnlyOneLife);
  // The record wins here, as peace may have changed since the config was first applied.
  monster.AddSwitched(C_PeacefulStateTag{}, saved ? saved->PeacefulState : config.PeacefulState);
  monster.AddOff(C_IsMovingTag{}, C_TargetPosition{}, C_AttackCooldown{}, C_HitTag{});
  // FindDeposits sees only deposits already in the world and leaves out ids it cannot find. The
  // shield itself starts switched off.
  if (!config.ShieldDepositIds.empty()) {
    monster.AddOff(C_Shield{ProcessState::JustFinished});
    monster.Add(C_ShieldByDeposits{FindDeposits(monster.GetWorld(), config.ShieldDepositIds)});
  }
}

// Lets the monster hurt the hero for as long as he stands before it.
void AddDamageDealer(MapObjectBuilder& monster, const AttackConfig& attack, const C_Transform& place) {
  // The collider is a sector, so its two shared size fields hold the hit distance as radius and
  // the hit angle as angle.
  monster.Add(C_DamageDealer{}, C_NonStaticInteractable{},
              std::vector{CS_InteractableColliders{{.ColliderType = ColliderType::Sector,
                                                    .Transform = place,
                                                    .WidthOrRadius = attack.HitDistance,
                                                    .HeightOrAngle = attack.HitAngle}}});
  // The sector starts switched off, like the interaction and the cooldown below.
  monster.GetWorld().Enable<CS_InteractableColliders>(monster, false);
  // The next damage time is set to the present, so the first hit has no delay stored; HitCooldown
  // is kept as the delay.
  monster.AddOff(C_Interaction{}, C_Cooldown{.DurationInSeconds = attack.AttackTime},
                 C_DamageWithDelay{.NextDamageTime = monster.GetWorld().GetClock().UtcNow(),
                                   .DelayInSeconds = attack.HitCooldown,
                                   .Damage = attack.Damage});
}

// A casting monster carries the melee tag as well as C_Caster. One that deals damage by standing
// near gets neither the melee nor the range tag, but a damage area at its place.
void AddAttack(MapObjectBuilder& monster, const MonsterTypeConfig& type, const C_Transform& place) {
  switch (type.AttackType) {
    case MonsterAttackType::Melee: monster.Add(C_MeleeMonsterTag{}); break;
    case MonsterAttackType::Ranged: monster.Add(C_RangeMonsterTag{}); break;
    case MonsterAttackType::Cast: monster.Add(C_MeleeMonsterTag{}, C_Caster{}); break;
    case MonsterAttackType::Deal: AddDamageDealer(monster, type.AttackConfig, place); break;
  }
}

}  // namespace

Engine::Entity GenerateMonster(const MapEntityGeneratorParameters& parameters, const MonsterConfig& config,
                               const MonsterSerializable* saved) {
  if (IsDeadForGood(parameters.MapConfig, config, saved)) return {};
  // The hex is only checked for here. The monster is not put on it with StandOn as other objects
  // are; ShowWithHex below ties it to the coordinates.
  if (!FindHex(parameters, "Monster", config.Id, config.Coords)) return {};
  const MonsterTypeConfig& type =
      Need(parameters.GameConfig.UnitsTypeConfigs.GetMonsterTypeConfigByType(config.Type),
           "Monster type config for type={} not found", config.Type);

  MapObjectBuilder monster(parameters,
                           fmt::format("Monster_{}_{}", Engine::EnumName(config.Type), config.Id));
  monster.Register(saved);
  monster.Add(C_MonsterTag{}, C_FullIdTag{config.FullIdTag}, C_MonsterConfig{&config},
              C_MonsterTypeConfig{&type});
  monster.AddOff(C_WaitViewTag{});
  // A monster with no speed still gets C_MoveSpeed in AddValues, but not the tag of units that can
  // move.
  if (type.Speed > 0) monster.Add(C_MovableUnitTag{});
  AddValues(monster, type);
  AddLife(monster, config, saved);
  // The damage area takes the same configured transform as the monster's body.
  AddAttack(monster, type, config.Transform());
  monster.Place(config.Transform());
  monster.SetColliders({type.ColliderData});
  monster.ShowWithHex(config.Coords);
  parameters.World.Enable<CS_Collider>(monster, false);  // the client switches it on
  monster.SaveIfNew();
  return monster;
}

void UnitEntityGenerator::GenerateEntities(const MapEntityGeneratorParameters& parameters) {
  for (const MonsterConfig& config : parameters.MapConfig.Monsters) {
    // The null entity of a skipped monster needs no care here, since nothing more is added to it.
    GenerateMonster(parameters, config, FindIn(parameters.GameSerializable.GameWorld.MonsterById, config.Id));
  }
}

}  // namespace Varnholt::Common
