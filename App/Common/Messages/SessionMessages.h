#pragma once

#include <memory>
#include <optional>
#include <string>

#include "App/Common/Messages/Message.h"
#include "Configs/Items/FullIdTag.h"

namespace Varnholt::Common {

struct GameSerializable;

// The connection, and which map is played.

struct ConnectionEstablishedNetworkMessage {
  static constexpr Side ReceivedBy = Side::Client;
  static const Engine::Record& Description();
};
struct UpdateGameDataRequestNetworkMessage {
  static constexpr Side ReceivedBy = Side::Server;
  static const Engine::Record& Description();
  std::string MapId;
  // Empty when the hero begins where the map's heroes always begin.
  std::optional<FullIdTag> SpawnPoint;
};
struct UpdateGameDataNetworkMessage {
  static constexpr Side ReceivedBy = Side::Client;
  static const Engine::Record& Description();
  // The save that the server has built its own world from.
  std::shared_ptr<const Common::GameSerializable> GameSerializable;
};
struct ChangeMapRequestNetworkMessage {
  static constexpr Side ReceivedBy = Side::Client;
  static const Engine::Record& Description();
  std::string MapId;
};
// The client asks the server to rest before it leaves a map.
struct PauseNetworkMessage {
  static constexpr Side ReceivedBy = Side::Server;
  static const Engine::Record& Description();
};
// The client asks the server to go on, which answers with the same message once its world runs.
struct UnpauseNetworkMessage {
  static constexpr Side ReceivedBy = Side::Both;
  static const Engine::Record& Description();
};
// Nobody sends it: a game that is left rests with PauseNetworkMessage.
// Nobody hears it, for the same reason.
struct StopPlayingRequestNetworkMessage {
  static constexpr Side ReceivedBy = Side::Server;
  static const Engine::Record& Description();
};

}  // namespace Varnholt::Common
