#include <algorithm>

#include "Configs/Checks/Reach.h"
#include "Configs/GameConfig.h"
#include "Configs/Lookup.h"
#include "Configs/Monsters/MonsterType.h"

namespace Varnholt::Common {

bool Reach::CanBreakShield(const MapConfig& map, const MonsterConfig& monster) const {
  return std::ranges::all_of(monster.ShieldDepositIds, [&](int id) {
    const ResourceDepositConfig* const shield =
        FindFirst(map.ResourceDeposits, &ResourceDepositConfig::Id, id);
    return shield && HasWayTo(map, shield->Coords) &&
           CanWork(_config.GameObjectConfigs.GetResourceDepositType(shield->Type));
  });
}

std::string Reach::FaultOf(const MapConfig& map, const MonsterConfig& monster) const {
  const std::string name = Engine::EnumName(monster.Type);
  if (const std::string fault = FaultOfWay(map, monster.Coords); !fault.empty())
    return fmt::format("to get to a {}, {}", name, fault);
  if (!HasWayTo(map, monster.Position(), _config.HeroConfig.AttackDistance))
    return name + " stands off its land, where nobody can strike it";
  if (!CanBreakShield(map, monster)) return name + " has a shield that cannot be broken yet";
  if (monster.IsHidden && !_awake.contains(monster.FullIdTag))
    return name + " is hidden, and no scene before has an EnableMonster for it";
  const bool* const isPeaceful = FindIn(_peaceful, monster.FullIdTag);
  return (isPeaceful ? *isPeaceful : monster.PeacefulState)
             ? name + " is peaceful, and no scene before has a SetUnitPeacefulState that ends it"
             : "";
}

int Reach::CountMonsters(MonsterType type) const {
  int count = 0;
  const auto add = [&](const MonsterConfig& monster) {
    if (count != Endless) count = monster.HasOnlyOneLife ? count + 1 : Endless;
  };
  for (const MapConfig* const map : Maps()) {
    if (map->MapProperties.HasMapModifier(MapBehaviorModifierType::WithoutMainQuests)) continue;
    for (const MonsterConfig& monster : map->Monsters) {
      if (monster.Type == type && FaultOf(*map, monster).empty()) add(monster);
    }
    for (const LockableObjectConfig& object : map->LockableObjects) {
      if (object.MonsterSpawner && object.MonsterSpawner->MonsterConfig.Type == type &&
          HasWayTo(*map, object.Coords) && !IsOpen(object))
        add(object.MonsterSpawner->MonsterConfig);
    }
  }
  return count;
}

std::string Reach::FaultOfMonsters(MonsterType type) const {
  std::string fault;
  for (const MapConfig* const map : Maps()) {
    if (map->MapProperties.HasMapModifier(MapBehaviorModifierType::WithoutMainQuests)) continue;
    for (const MonsterConfig& monster : map->Monsters) {
      if (monster.Type == type && fault.empty()) fault = FaultOf(*map, monster);
    }
  }
  return fault.empty() ? fmt::format("no open land has a {}, and raids do not count", Engine::EnumName(type))
                       : fault;
}

}  // namespace Varnholt::Common
