/*
 * Server code hands over a typed message, which is packed into a parcel and passed to the pure
 * virtual call that an adapter must supply.
 */
#pragma once

#include "App/Common/Messages/Message.h"
#include "Engine/Core/Signal.h"

namespace Varnholt::Common {

// The server's way to the client.
class IServerAdapter {
 public:
  virtual ~IServerAdapter() = default;

  template <Message T>
  requires(Receives(Side::Client, T::ReceivedBy)) void ServerSendMessage(T message) {
    SendToClient(Pack(std::move(message)));
  }

  Engine::Signal<> OnConnectRequested{"OnConnectRequested"};

 private:
  virtual void SendToClient(Parcel parcel) = 0;
};

}  // namespace Varnholt::Common
