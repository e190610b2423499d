#pragma once

#include <concepts>
#include <memory>
#include <string>

#include "Engine/Core/TypeName.h"
#include "Vocabulary/Constants.h"

namespace Engine {
class Record;
}

namespace Varnholt::Common {

enum class Side { Client = 1, Server = 2, Both = Client | Server };

constexpr bool Receives(Side side, Side receivers) {
  return (static_cast<int>(side) & static_cast<int>(receivers)) != 0;
}

// What travels between the client and the server: a plain described record, whose default values say "unset".
// It names the side that receives it:
//
//   struct UnitDamageNetworkMessage {
//     static constexpr Side ReceivedBy = Side::Server;
//     static const Engine::Record& Description();
//     int EntityId = Unset;
//   };
//
// A message holds values only, never references to the sender's lists or to design data.
template <class T>
concept Message = requires {
  { T::ReceivedBy } -> std::convertible_to<Side>;
  { T::Description() } -> std::same_as<const Engine::Record&>;
};

// A message that someone keeps. It never changes once it has been sent, so everyone may.
template <class T>
using Borrowed = std::shared_ptr<const T>;

// What the road knows of a class of messages.
struct MessageType {
  std::string Name;
  Side ReceivedBy;
  const Engine::Record& (*Description)();
  std::shared_ptr<void> (*Create)();
};

template <Message T>
const MessageType& TypeOfMessage() {
  static const MessageType type{Engine::ShortTypeName(typeid(T)), T::ReceivedBy, &T::Description,
                                []() -> std::shared_ptr<void> { return std::make_shared<T>(); }};
  return type;
}

// A message on its way.
struct Parcel {
  const MessageType* Type;
  std::shared_ptr<const void> Message;
};

template <Message T>
Parcel Pack(T message) {
  return {&TypeOfMessage<T>(), std::make_shared<const T>(std::move(message))};
}

}  // namespace Varnholt::Common
