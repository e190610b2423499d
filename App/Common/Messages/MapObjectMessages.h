#pragma once

#include <glm/vec3.hpp>

#include "App/Common/Messages/Message.h"
#include "Configs/Items/FullIdTag.h"
#include "Engine/Core/DateTime.h"

namespace Varnholt::Common {

// Where things of a map stand, what state they are in, and what the hero does with them.

struct ChangeObjectPositionNetworkMessage {
  static constexpr Side ReceivedBy = Side::Server;
  static const Engine::Record& Description();
  int EntityId = Unset;
  glm::vec3 Position{0};
};

// An obstacle of the loaded map.
struct ChangeObstacleTransformNetworkMessage {
  static constexpr Side ReceivedBy = Side::Server;
  static const Engine::Record& Description();
  int EntityId = Unset;
  // The index of the new place among those that the obstacle's design data list; -1 for the first place of
  // all.
  int16_t TransformIdx = -1;
};
// An obstacle of any other map.
struct RequestMapObjectChangePositionNetworkMessage {
  static constexpr Side ReceivedBy = Side::Server;
  static const Engine::Record& Description();
  FullIdTag ObjectFullIdTag;
  int16_t NewPositionIndex = -1;
};
// The client asks for the new state, and the server confirms it with the same message.
struct ChangeStateableObstacleStateNetworkMessage {
  static constexpr Side ReceivedBy = Side::Both;
  static const Engine::Record& Description();
  Common::FullIdTag FullIdTag;
  int StateIdx = Unset;
};

struct RequestInteractionAreaVisibilityNetworkMessage {
  static constexpr Side ReceivedBy = Side::Server;
  static const Engine::Record& Description();
  FullIdTag ObjectFullIdTag;
  bool IsVisible = false;
};
struct SetInteractionAreaVisibilityNetworkMessage {
  static constexpr Side ReceivedBy = Side::Client;
  static const Engine::Record& Description();
  int EntityId = Unset;
  bool IsVisible = false;
};
// The hero has finished what there was to do at the object.
struct InteractionWithObjectRequestNetworkMessage {
  static constexpr Side ReceivedBy = Side::Server;
  static const Engine::Record& Description();
  FullIdTag ObjectFullIdTag;
};
struct RequestInteractionWithButtonNetworkMessage {
  static constexpr Side ReceivedBy = Side::Server;
  static const Engine::Record& Description();
  int EntityId = Unset;
};

struct RequestTurnOffMapObjectNetworkMessage {
  static constexpr Side ReceivedBy = Side::Server;
  static const Engine::Record& Description();
  FullIdTag ObjectFullIdTag;
};
struct TurnoffMapObjectNetworkMessage {
  static constexpr Side ReceivedBy = Side::Client;
  static const Engine::Record& Description();
  FullIdTag ObjectFullIdTag;
};

// An opened chest fills again, or disappears.
struct ChestEntityChangeNetworkMessage {
  static constexpr Side ReceivedBy = Side::Client;
  static const Engine::Record& Description();
  int EntityId = Unset;
  Engine::DateTime StartTimeCooldown;
  bool IsNeedRemove = false;
};

}  // namespace Varnholt::Common
