#pragma once

#include <memory>

namespace Varnholt::Common {

enum class Side { Client = 1, Server = 2, Both = Client | Server };

// A message or an event that someone keeps. It is never changed once it has been sent; whoever needs it
// longer than his call keeps a copy of this pointer.
template <class T>
using Borrowed = std::shared_ptr<const T>;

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
};

constexpr bool Receives(Side side, Side receivers) {
  return (static_cast<int>(side) & static_cast<int>(receivers)) != 0;
}

}  // namespace Varnholt::Common
