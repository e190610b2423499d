#pragma once

#include "App/Common/Messages/Message.h"

namespace Varnholt::Common {

struct PurchaseSkinRequestNetworkMessage {
  static constexpr Side ReceivedBy = Side::Server;
  static const Engine::Record& Description();
  int Id = Unset;
};
struct PurchasedSkinNetworkMessage {
  static constexpr Side ReceivedBy = Side::Client;
  static const Engine::Record& Description();
  int Id = Unset;
};
struct RemovedSkinNetworkMessage {
  static constexpr Side ReceivedBy = Side::Client;
  static const Engine::Record& Description();
  int Id = Unset;
};
struct SelectSkinRequestNetworkMessage {
  static constexpr Side ReceivedBy = Side::Server;
  static const Engine::Record& Description();
  int Id = Unset;
};
struct SelectedSkinNetworkMessage {
  static constexpr Side ReceivedBy = Side::Client;
  static const Engine::Record& Description();
  int Id = Unset;
};

}  // namespace Varnholt::Common
