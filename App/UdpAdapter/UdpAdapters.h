#pragma once

#include <chrono>

#include "App/Adapter/NetworkAdapter.h"
#include "App/Common/Messages/MessageDispatcher.h"
#include "App/UdpAdapter/UdpHost.h"

namespace Varnholt::Common {

// The same road as the LocalNetworkAdapter, between two devices of one network. The game itself plays with
// both sides in one process.

class ServerNetworkAdapter final : public IServerAdapter {
 public:
  // Throws when the settings have no key.
  ServerNetworkAdapter(ServerMessageDispatcher& dispatcher, UdpSettings settings);

  // Once a frame: lets a client in, and puts what it has sent into the queue.
  void Update();

 private:
  void SendToClient(Parcel parcel) override;
  void OnReceived(const std::string& bytes);

  UdpSettings _settings;
  ServerMessageDispatcher& _dispatcher;
  UdpHost _host;
  // True once the client has shown the key. One that does not do so at once is dropped, or it would keep
  // others out.
  bool _isClientLetIn = false;
  std::chrono::steady_clock::time_point _connectedAt;
  Engine::Subscriptions _subscriptions;
};

class ClientNetworkAdapter final : public IClientAdapter {
 public:
  ClientNetworkAdapter(ClientMessageDispatcher& dispatcher, UdpSettings settings);

  void Connect() override;
  bool IsConnected() const { return _host && _host->HasPeer(); }
  // Once a frame: looks for a server until there is one, and puts what it has sent into the queue.
  void Update();

 private:
  void SendToServer(Parcel parcel) override;
  void ReceiveOnClient(Parcel parcel) override { _dispatcher.Receive(std::move(parcel)); }

  UdpSettings _settings;
  ClientMessageDispatcher& _dispatcher;
  // Null until the first `Connect`.
  std::unique_ptr<UdpHost> _host;
  Engine::Subscriptions _subscriptions;
};

}  // namespace Varnholt::Common
