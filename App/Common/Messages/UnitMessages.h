#pragma once

#include <vector>

#include "App/Common/Components/Units.h"
#include "App/Common/Messages/Message.h"
#include "Configs/Items/FullIdTag.h"
#include "Vocabulary/ItemAmount.h"

namespace Varnholt::Common {

// The hero and the monsters.

struct UnitStateNetworkMessage {
  static constexpr Side ReceivedBy = Side::Server;
  static const Engine::Record& Description();
  int EntityId = Unset;
  UnitState State = UnitState::Idle;
};
struct UnitDamageNetworkMessage {
  static constexpr Side ReceivedBy = Side::Server;
  static const Engine::Record& Description();
  int TargetEntityId = Unset;
  int SourceEntityId = Unset;
  float Value = 0;
};
struct UnitHealNetworkMessage {
  static constexpr Side ReceivedBy = Side::Client;
  static const Engine::Record& Description();
  int EntityId = Unset;
  // Negative when the health was above a maximum that has sunk.
  float Value = 0;
};
struct UnitDeathNetworkMessage {
  static constexpr Side ReceivedBy = Side::Client;
  static const Engine::Record& Description();
  int EntityId = Unset;
  // The entity that dealt the last blow.
  int LastDamageEntity = Unset;
  // The monster had died before.
  bool HasBeenKilledOnce = false;
  // What a monster has left. The hero has it already.
  std::vector<ItemAmount> Loot;
};
// The dead unit has left the picture.
struct UnitSetCanRespawnNetworkMessage {
  static constexpr Side ReceivedBy = Side::Server;
  static const Engine::Record& Description();
  int EntityId = Unset;
  bool CanRespawn = false;
};
struct UnitSpawnNetworkMessage {
  static constexpr Side ReceivedBy = Side::Client;
  static const Engine::Record& Description();
  int EntityId = Unset;
};

DESCRIBED_ENUM(RespawnType, None = 0, Base = 1, HardCurrency = 2, Ads = 3);

// The dead hero gets up: at the base for nothing, or on the spot for a price.
struct RequestRespawnHeroNetworkMessage {
  static constexpr Side ReceivedBy = Side::Server;
  static const Engine::Record& Description();
  Common::RespawnType RespawnType = Common::RespawnType::None;
};
struct ChangeUnitPeacefulStateNetworkMessage {
  static constexpr Side ReceivedBy = Side::Server;
  static const Engine::Record& Description();
  int UnitEntityId = Unset;
  bool PeacefulState = false;
};

// A monster of the loaded map.
struct ChangeMonsterStateNetworkMessage {
  static constexpr Side ReceivedBy = Side::Server;
  static const Engine::Record& Description();
  int EntityId = Unset;
  MonsterState State = MonsterState::Spawned;
};
// A monster of any other map.
struct RequestEnableMonsterNetworkMessage {
  static constexpr Side ReceivedBy = Side::Server;
  static const Engine::Record& Description();
  FullIdTag MonsterFullIdTag;
};

}  // namespace Varnholt::Common
