#pragma once

#include <cstdint>

#include "Engine/Ecs/ComponentKind.h"
#include "Engine/Ecs/Entity.h"

namespace Engine {
class Record;
}

namespace Varnholt::Common {

struct DecorObjectConfig;
struct InteractionButtonConfig;
struct LockableObjectConfig;
struct LockableObjectTypeConfig;
struct MapChestConfig;
struct ObstacleConfig;
struct ObstacleTypeConfig;
struct StateableObstacleConfig;
struct StateableObstacleTypeConfig;
struct TeleportConfig;
struct TeleportTypeConfig;

struct C_LockableObjectTag {};
struct C_LockableObjectConfig {
  const LockableObjectConfig* Config = nullptr;
};
struct C_LockableObjectTypeConfig {
  const LockableObjectTypeConfig* TypeConfig = nullptr;
};
struct C_LockableObjectData {
  static const Engine::Record& Description();
  bool IsTurnedOn = false;
};
struct C_TurnOffOnUnlock {};

// Owns deposits that all grow back together.
struct C_LockableObjectDepositGeneratorTag {};
struct CS_DepositForGeneratorEntities {
  static constexpr auto Kind = Engine::Buffer;
  Engine::Entity E_deposit;
};

// The collider that bars the way while the object is locked is an entity of its own.
struct C_LockableObjectLockedColliderTag {};
struct C_LockableObjectLockedCollidersLink {
  Engine::Entity Entity;
};

// A spawner is inactive, then active once its monster has been let out, then deactivated.
struct C_LockableObjectSpawnerTag {};
struct C_LockableObjectSpawnerState_Inactive {
  static const Engine::Record& Description();
  bool ShownOnStart = false;
};
struct C_LockableObjectSpawnerState_Active {};
struct C_LockableObjectSpawnerState_Deactivated {};
struct C_MonsterEntity {
  Engine::Entity Entity;
};

struct C_TeleportTag {};
struct C_TeleportConfig {
  const TeleportConfig* Config = nullptr;
};
struct C_TeleportTypeConfig {
  const TeleportTypeConfig* TypeConfig = nullptr;
};

struct C_ObstacleTag {};
struct C_ObstacleConfig {
  const ObstacleConfig* Config = nullptr;
};
struct C_ObstacleTypeConfig {
  const ObstacleTypeConfig* TypeConfig = nullptr;
};
// Which of its configured places the obstacle stands at.
struct C_ObstacleTransformIdx {
  static const Engine::Record& Description();
  int Index = 0;
};
struct C_ObstacleWithBonusTag {};
struct C_SkinPlatformTag {};

struct C_StateableObstacleTag {};
struct C_StateableObstacleConfig {
  const StateableObstacleConfig* Config = nullptr;
};
struct C_StateableObstacleTypeConfig {
  const StateableObstacleTypeConfig* TypeConfig = nullptr;
};

struct C_DecorTag {};
struct C_DecorConfig {
  const DecorObjectConfig* Config = nullptr;
};

struct C_ChestTag {};
struct C_ChestConfig {
  const MapChestConfig* Config = nullptr;
};

struct C_InteractionButtonTag {};
struct C_InteractionButtonConfig {
  const InteractionButtonConfig* Config = nullptr;
};
struct C_InteractionButtonData {
  static const Engine::Record& Description();
  bool IsUsed = false;
};

}  // namespace Varnholt::Common
