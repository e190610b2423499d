#pragma once

#include <vector>

#include "App/Common/Messages/Message.h"
#include "Vocabulary/EnumTypes.h"
#include "Vocabulary/ItemAmount.h"

namespace Varnholt::Common {

// What entities own. The server's inventories count; the client's follow, one message for each class of item.

struct SetInventoryValueNetworkMessage {
  static constexpr Side ReceivedBy = Side::Client;
  static const Engine::Record& Description();
  int EntityId = Unset;
  Common::ItemType ItemType{};
  int Amount = Unset;
};
struct SetInventoryItemTiersNetworkMessage {
  static constexpr Side ReceivedBy = Side::Client;
  static const Engine::Record& Description();
  int EntityId = Unset;
  Common::ItemType ItemType{};
  std::vector<int> Tiers;
};
struct SetInventoryTieredStackableItemNetworkMessage {
  static constexpr Side ReceivedBy = Side::Client;
  static const Engine::Record& Description();
  int EntityId = Unset;
  Common::ItemType ItemType{};
  int Tier = -1;
  int Amount = 0;
};
struct SetInventoryDataItemNetworkMessage {
  static constexpr Side ReceivedBy = Side::Client;
  static const Engine::Record& Description();
  int EntityId = Unset;
  Common::ItemType ItemType{};
  std::vector<int> Datas;
};

// Moves items from one inventory to another.
struct TransactionRequestNetworkMessage {
  static constexpr Side ReceivedBy = Side::Server;
  static const Engine::Record& Description();
  Common::ItemAmount ItemAmount;
  int SourceEntityId = Unset;
  int TargetEntityId = Unset;
};
// The hero pays into an unlocker.
struct LockableTransactionRequestNetworkMessage {
  static constexpr Side ReceivedBy = Side::Server;
  static const Engine::Record& Description();
  Common::ItemAmount ItemAmount;
  int SourceEntityId = Unset;
  int TargetEntityId = Unset;
};

}  // namespace Varnholt::Common
