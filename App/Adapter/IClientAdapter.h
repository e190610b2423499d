#pragma once

#include "App/Common/Messages/Message.h"

namespace Varnholt::Common {

// The client's way to the server.
class IClientAdapter {
 public:
  virtual ~IClientAdapter() = default;

  // Asks the server to accept the client. It answers with a ConnectionEstablishedNetworkMessage.
  virtual void Connect() = 0;

  template <Message T>
  requires(Receives(Side::Server, T::ReceivedBy)) void ClientSendMessage(T message) {
    SendToServer(Pack(std::move(message)));
  }
  // Puts a message into the client's own queue, as if the server had sent it.
  template <Message T>
  requires(Receives(Side::Client, T::ReceivedBy)) void ClientReceiveMessage(T message) {
    ReceiveOnClient(Pack(std::move(message)));
  }

 private:
  virtual void SendToServer(Parcel parcel) = 0;
  virtual void ReceiveOnClient(Parcel parcel) = 0;
};

}  // namespace Varnholt::Common
