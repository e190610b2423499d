#pragma once

#include "App/Adapter/NetworkAdapter.h"
#include "App/Common/Messages/MessageDispatcher.h"

namespace Varnholt::Common {

// Both sides in one process: the message itself changes hands. A world binds this adapter under its own
// side's interface only, since having the other one means being the other side.
class LocalNetworkAdapter final : public IClientAdapter, public IServerAdapter {
 public:
  LocalNetworkAdapter(ClientMessageDispatcher& client, ServerMessageDispatcher& server)
      : _client(client), _server(server) {}

  void Connect() override { OnConnectRequested.Publish(); }

 private:
  void SendToServer(Parcel parcel) override { _server.Receive(std::move(parcel)); }
  void ReceiveOnClient(Parcel parcel) override { _client.Receive(std::move(parcel)); }
  void SendToClient(Parcel parcel) override { _client.Receive(std::move(parcel)); }

  ClientMessageDispatcher& _client;
  ServerMessageDispatcher& _server;
};

}  // namespace Varnholt::Common
