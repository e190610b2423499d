#pragma once

#include <memory>

#include "App/Common/Items/EquipmentInventory.h"
#include "App/Common/Items/Inventory.h"
#include "App/Common/Rules/PrioritizedKinds.h"
#include "Configs/Items/FullIdTag.h"
#include "Engine/Ecs/ComponentKind.h"
#include "Engine/Ecs/Entity.h"

namespace Varnholt::Common {

struct HeroConfig;

DESCRIBED_ENUM(RespawnState, DespawnJustStarted = 0, Despawning = 1, DespawnJustFinished = 2,
               SpawnJustStarted = 3, Spawning = 4, SpawnJustFinished = 5, Despawned = 6, Placed = 7,
               None = 8);

struct C_HeroTag {};
struct C_HeroConfig {
  const Common::HeroConfig* HeroConfig = nullptr;
};
struct C_HeroConfigStruct {
  static const Engine::Record& Description();
  float CollidersDataRadius = 0;
};

// What the entity owns. For a platform or a workshop, that is what has been paid in.
struct C_Inventory {
  std::shared_ptr<Common::Inventory> Inventory = std::make_shared<Common::Inventory>();
};
struct C_EquipmentInventory {
  std::shared_ptr<Common::EquipmentInventory> EquipmentInventory =
      std::make_shared<Common::EquipmentInventory>();
};

// How often a rule of a bonus comes true, and the gear that is then shown.
struct InteractionChance {
  int Percent = 0;
  Common::GearType GearType{};
};
// Which rules a swing goes through; bonuses add theirs and take them away.
struct C_HeroInteractionHandlersContainer {
  Common::PrioritizedListOfHeroAttackTypes PrioritizedListOfHeroAttackTypes;
  std::vector<HeroAttackPreProcessorType> HeroAttackPreProcessorTypesList;
  Common::PrioritizedListOfHeroGatherTypes PrioritizedListOfHeroGatherTypes;
  std::vector<HeroGatherPostProcessorType> HeroGatherPostProcessorTypesList;

  InteractionChance DeathBonus;
  InteractionChance DoubleDamage;
  InteractionChance InstantGather;
  InteractionChance DoubleGatherPerPunch;
  InteractionChance InstantDepositRespawn;
};
// What the hero can reach now.
struct CS_HeroAttackableEntities {
  static constexpr auto Kind = Engine::Buffer;
  Engine::Entity E_attackable;
};
struct C_HeroKillMonsterBonusValue {
  static constexpr auto Kind = Engine::Enableable;
  static const Engine::Record& Description();
  float BonusValue = 0;
};
// On while a dialogue, a window or an advertisement keeps the hero from playing: he and the monsters leave
// each other alone.
struct C_IsBusy {
  static constexpr auto Kind = Engine::Enableable;
  int Reasons = 0;
};
struct C_HealthRegenerationTag {};
// The hero's way to a spawn point of this map.
struct C_Respawn {
  static constexpr auto Kind = Engine::Class | Engine::Enableable;
  static const Engine::Record& Description();
  RespawnState CurrentState = RespawnState::DespawnJustStarted;
  RespawnState RequestedState = RespawnState::None;
  FullIdTag SpawnPointId;
};

}  // namespace Varnholt::Common
