#pragma once

#include "Configs/Colliders/ColliderConfig.h"
#include "Configs/Maps/LockableConfig.h"
#include "Configs/Monsters/MonsterConfig.h"

namespace Varnholt::Common {

DESCRIBED_ENUM(LockableObjectType, PowerGenerator = 0, BunkerDoor = 1, MineGates = 2, MineCart = 3, Cat = 4,
               ChiefHut = 5, CageGates = 6, Pumpjack = 7, HeadquartersLaserDoor = 8, RocketObject = 9,
               TimeRift = 10, IceMachine = 11, ExplodingPileOfRocks = 12);

struct LockableObjectTypeConfig : CollidersConfig {
  static const Engine::Record& Description();

  LockableObjectType Type = LockableObjectType::PowerGenerator;
  UnlockerPositionConfig UnlockerConfig;
  // Shapes that stand in the way only as long as the object is locked.
  std::vector<ColliderConfig> AdditionalLockedStateCollider;
  bool IsUnlockWithAnimation = false;
};

// The object brings back deposits.
struct DepositGeneratorConfig {
  static const Engine::Record& Description();

  float RespawnDepositTimeInSeconds = 5;
  // Ids of deposits on the same map.
  std::vector<int> GeneratedDepositList;
};

// The object lets a monster out.
struct MonsterSpawnerConfig {
  static const Engine::Record& Description();

  Common::MonsterConfig MonsterConfig;
  // Unless stated, those of its kind.
  int MaxMonsterHP = 0;
  int MonsterLevel = 0;
};

// A door, a machine or the like.
struct LockableObjectConfig : LockableConfig {
  static const Engine::Record& Description();
  LockableObjectConfig() { FullIdTag.ObjectType = ObjectType::LockableObject; }

  LockableObjectType Type = LockableObjectType::PowerGenerator;
  bool TurnOffOnUnlock = false;
  std::optional<DepositGeneratorConfig> DepositGenerator;
  std::optional<MonsterSpawnerConfig> MonsterSpawner;
  ItemAmounts RewardsOnUnlock;
  // Runs when the hero enters the interaction area; without it there is no such area.
  ScenarioRef InteractionAreaScenario;
  bool IsInteractionAreaShown = false;
};

}  // namespace Varnholt::Common
