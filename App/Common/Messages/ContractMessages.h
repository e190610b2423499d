#pragma once

#include "App/Common/Messages/Message.h"
#include "Configs/Tools/ToolType.h"
#include "Engine/Core/DateTime.h"

namespace Varnholt::Common {

// The contracts of converters, workbenches and traders.

struct ContractStartRequestNetworkMessage {
  static constexpr Side ReceivedBy = Side::Server;
  static const Engine::Record& Description();
  int ContractProviderEntityId = Unset;
  int ContractIdx = Unset;
  int ContractsAmount = Unset;
};
struct ContractStartNetworkMessage {
  static constexpr Side ReceivedBy = Side::Client;
  static const Engine::Record& Description();
  int EntityId = Unset;
  int ContractIdx = Unset;
  // UTC.
  Engine::DateTime Time;
};
struct ContractFinishNetworkMessage {
  static constexpr Side ReceivedBy = Side::Client;
  static const Engine::Record& Description();
  int EntityId = Unset;
  int ContractIdx = Unset;
  // Nothing is left to start another contract with.
  bool IsLast = false;
};
// The hero has a better tool than before, which he ordered here or on another map.
struct OrderedToolNetworkMessage {
  static constexpr Side ReceivedBy = Side::Client;
  static const Engine::Record& Description();
  ToolType Tool = ToolType::None;
  int Tier = 0;
};
// Another contract is on offer now.
struct ContractSwitchNetworkMessage {
  static constexpr Side ReceivedBy = Side::Client;
  static const Engine::Record& Description();
  int EntityId = Unset;
  int ContractIdx = Unset;
};

}  // namespace Varnholt::Common
