#pragma once

#include <string>

#include "App/Common/Components/Units.h"
#include "App/Common/Saves/InventorySerializable.h"
#include "Engine/Records/ObjectId.h"
#include "Vocabulary/Constants.h"

namespace Varnholt::Common {

// What saves know of a map and of the objects that stand on it. All times are UTC.
//
// A record without an id gets one when it is first saved.

struct MapSerializable {
  static const Engine::Record& Description();
  Engine::ObjectId ObjectId;
  // The map's id.
  std::string MapName;
  int Version = 0;
};

struct AMapObjectSerializable {
  static const Engine::Record& Description();
  Engine::ObjectId ObjectId;
  std::string MapId;
  int EntityId = Unset;
};

struct HexSerializable : AMapObjectSerializable {
  static const Engine::Record& Description();
  // HexCoords::ToId.
  int HexId = 0;
  bool IsShown = false;
  // Also true while the hex is still opening.
  bool IsUnlocked = false;
};

// The platform on which something is paid for.
struct UnlockerSerializable : AMapObjectSerializable {
  static const Engine::Record& Description();
  // The number of the entity that the platform opens.
  int LockableEntityId = 0;
  bool IsShown = false;
  bool IsUnlocked = false;
  // What has been paid.
  InventorySerializable Inventory;
};

struct ConverterSerializable : AMapObjectSerializable {
  static const Engine::Record& Description();
  // The id in the design data, here and in all records that follow.
  int Id = 0;
  InventorySerializable Inventory;
  Engine::DateTime CurrentContractStartTime;
};

struct ContractProviderSerializable : AMapObjectSerializable {
  static const Engine::Record& Description();
  int Id = 0;
  InventorySerializable Inventory;
  Engine::DateTime CurrentContractStartTime;
  bool WasCompletedContracts = false;
};

struct WorkbenchSerializable : AMapObjectSerializable {
  static const Engine::Record& Description();
  std::string Id;
  InventorySerializable Inventory;
  int CurrentContractIdx = 0;
  Engine::DateTime CurrentContractStartTime;
  int LastFinishedContractIdx = -1;
};

struct ChestSerializable : AMapObjectSerializable {
  static const Engine::Record& Description();
  std::string ChestId;
  bool IsShown = false;
  // The chest was used up, and is gone.
  bool IsDissolved = false;
  Engine::DateTime CooldownStartTime;
};

struct ObstacleSerializable : AMapObjectSerializable {
  static const Engine::Record& Description();
  std::string Id;
  bool IsInteractionAreaShown = false;
  // At which of its places the obstacle stands; -1 for that of the design data.
  int16_t TransformIdx = -1;
};

struct StateableObstacleSerializable : AMapObjectSerializable {
  static const Engine::Record& Description();
  std::string Id;
  bool IsInteractionAreaShown = false;
  int16_t StateIdx = 0;
  int16_t TransformIdx = -1;
};

struct DepositSerializable : AMapObjectSerializable {
  static const Engine::Record& Description();
  int Id = 0;
};
struct NonRecoverableDepositSerializable : DepositSerializable {
  static const Engine::Record& Description();
  float Hp = 0;
  // Damage that has not yet made up a whole piece.
  float PartialDamage = 0;
  int RemainingResourceAmount = 0;
  // What it could hold then, with the hero's bonuses. Older records have no such number.
  int MaxResourceAmount = 0;
};

struct LockableObjectSerializable : AMapObjectSerializable {
  static const Engine::Record& Description();
  std::string Id;
  bool IsShown = false;
  bool IsUnlocked = false;
  bool IsTurnedOn = false;
  bool IsInteractionAreaShown = false;
};

struct TeleportSerializable : AMapObjectSerializable {
  static const Engine::Record& Description();
  std::string Id;
  bool IsShown = false;
  bool IsUnlocked = false;
};

struct MonsterSerializable : AMapObjectSerializable {
  static const Engine::Record& Description();
  int Id = 0;
  MonsterState State = MonsterState::Hidden;
  bool PeacefulState = false;
};

struct InteractionButtonSerializable : AMapObjectSerializable {
  static const Engine::Record& Description();
  std::string Id;
  bool IsUsed = false;
};

}  // namespace Varnholt::Common
