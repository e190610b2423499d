#pragma once

#include <limits>
#include <optional>
#include <string>
#include <vector>

#include "App/Common/Saves/InventorySerializable.h"
#include "Engine/Core/DateTime.h"
#include "Engine/Records/Enum.h"
#include "Engine/Records/ObjectId.h"

namespace Varnholt::Common {

// How much play `v` was counted under a name `k`. SaveHistory tells what it is for.
struct StretchesSerializable {
  static const Engine::Record& Description();
  bool operator==(const StretchesSerializable&) const = default;
  std::string k;
  int v = 0;
};

// What damage has done to a save.
DESCRIBED_ENUM(SaveDamage, None = 0,
               // An older copy has taken the save's place.
               Restored = 1,
               // Some records could not be read.
               Incomplete = 2,
               // Nothing could be read, so a new journey begins.
               Lost = 3);

struct PlayerSerializable {
  static const Engine::Record& Description();
  Engine::ObjectId ObjectId;
  std::string FirstBuildNumber;
  std::string CurrentMapId;
  // UTC, of the last backup. Clocks lie, so it tells which of two saves is newer only where one of them is
  // too old to have `Stretches`.
  Engine::DateTime SaveDate;
  // The stretches of play that have led to this save, newest last.
  std::vector<StretchesSerializable> Stretches;
  // Since these stretches the player has done nothing that he would miss, but for what his hero has gathered.
  // Without a name: since the journey began. Not there if the newest stretch has something.
  std::optional<StretchesSerializable> IdleSince;
  // Damage has cost the save some of its records. That ends when a whole copy takes its place, or when the
  // player prefers it to one.
  bool LacksRecords = false;
  // The newest stretches before damage cost the save something, until the player goes on.
  std::vector<StretchesSerializable> LostAfter;
  // What the player is to be told, until he has closed the message.
  SaveDamage UntoldDamage = SaveDamage::None;
  // Whose save it is: the user of the games service who has signed in with it. Empty while nobody has.
  std::string Account;
  // The content version that the save was last brought up to.
  int ContentVersion = 0;
  int LastAvailableEntityId = 0;
  // A restart through the time rift has begun and not ended.
  bool IsTimeRiftInProcess = false;
};

// What a new hero owns: the first sword, axe and pickaxe, and level 1.
InventorySerializable DefaultHeroInventory();

struct HeroSerializable {
  static const Engine::Record& Description();
  static constexpr float NoHealth = std::numeric_limits<float>::lowest();

  Engine::ObjectId ObjectId;
  int EntityId = 1;
  InventorySerializable Inventory = DefaultHeroInventory();
  EquipmentInventorySerializable EquipmentInventory;
  float Health = NoHealth;
};

DESCRIBED_ENUM(GameTimeType, SaveTime = 0, Start = 1, Stop = 2);

// When the game was played; from these follows for how long.
struct GameTimeSerializable {
  static const Engine::Record& Description();
  Engine::ObjectId ObjectId;
  Engine::DateTime Time;
  GameTimeType TimeType = GameTimeType::SaveTime;
  // What IPlayTimes counted until then, and on which device.
  int InGameTime = 0;
  std::string Device;
};

}  // namespace Varnholt::Common
