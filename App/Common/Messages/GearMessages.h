#pragma once

#include "App/Common/Messages/Message.h"
#include "Configs/Gears/EquipType.h"
#include "Configs/Items/RarityType.h"
#include "Vocabulary/EnumTypes.h"

namespace Varnholt::Common {

// Gears in the bag, and those that the hero wears.

// Turns several gears of a kind into one of the next rarity.
struct GearMergeRequestNetworkMessage {
  static constexpr Side ReceivedBy = Side::Server;
  static const Engine::Record& Description();
  Common::GearType GearType{};
  Common::RarityType RarityType = Common::RarityType::Common;
};
struct GearMergeSuccessNetworkMessage {
  static constexpr Side ReceivedBy = Side::Client;
  static const Engine::Record& Description();
  Common::GearType GearType{};
  RarityType SourceRarityType = RarityType::Common;
};
struct DismantleGearRequestNetworkMessage {
  static constexpr Side ReceivedBy = Side::Server;
  static const Engine::Record& Description();
  Common::GearType GearType{};
  RarityType Rarity = RarityType::Common;
  // The gear to take apart is the one that the hero wears.
  bool IsEquipSlot = false;
};
// The server tells of new gears; the client, that they have been looked at.
struct NewGearsAvailableStatusNetworkMessage {
  static constexpr Side ReceivedBy = Side::Both;
  static const Engine::Record& Description();
  bool NewGearsAvailableStatus = false;
};

struct PutOnEquipmentRequestNetworkMessage {
  static constexpr Side ReceivedBy = Side::Server;
  static const Engine::Record& Description();
  Common::EquipType EquipType{};
  Common::GearType GearType{};
  Common::RarityType RarityType = Common::RarityType::Common;
};
struct TakeOffEquipmentRequestNetworkMessage {
  static constexpr Side ReceivedBy = Side::Server;
  static const Engine::Record& Description();
  Common::EquipType EquipType{};
};
struct EquipmentIsEquippedNetworkMessage {
  static constexpr Side ReceivedBy = Side::Client;
  static const Engine::Record& Description();
  Common::EquipType EquipType{};
  Common::GearType GearType{};
  Common::RarityType RarityType = Common::RarityType::Common;
};
struct EquipmentIsUnequippedNetworkMessage {
  static constexpr Side ReceivedBy = Side::Client;
  static const Engine::Record& Description();
  Common::EquipType EquipType{};
};

}  // namespace Varnholt::Common
