/*
 * Carries messages between one client and one server over UDP, on top of UdpHost. While it has no
 * peer, the client sends a question in each update; the server answers it, and the client connects
 * to the address the answer came from. Its first message is the key. Until that has matched, the
 * server neither reads messages nor sends any.
 */
#include "App/UdpAdapter/UdpAdapters.h"

#include "App/Common/Messages/MessageCatalogue.h"
#include "Vocabulary/EngineLoggerUtils.h"

namespace Varnholt::Common {
namespace {

constexpr std::chrono::seconds TimeToShowKey(2);

// Goes past ENet's connections, so nothing repeats a lost packet; the client simply asks again in
// its next update. The cast is needed because ENetBuffer has no const pointer, though sending just
// reads the bytes.
void SendPlain(ENetHost& host, const ENetAddress& address, const void* bytes, size_t size) {
  const ENetBuffer buffer{.data = const_cast<void*>(bytes), .dataLength = size};
  enet_socket_send(host.socket, &address, &buffer, 1);
}

// Both functions tell the library whether they have dealt with the packet.

int AnswerDiscovery(ENetHost* host, ENetEvent*) {
  // The length is compared first, so that the byte is read only when there is exactly one.
  // Returning 0 leaves the packet to ENet.
  if (host->receivedDataLength != sizeof(DiscoveryQuestion) || *host->receivedData != DiscoveryQuestion)
    return 0;
  SendPlain(*host, host->receivedAddress, &DiscoveryAnswer, sizeof(DiscoveryAnswer));
  return 1;
}

// Compares bytes, because the received data need not be aligned for an int. Both devices need the
// same size and byte order of int.
int ConnectToWhoAnswers(ENetHost* host, ENetEvent*) {
  if (host->receivedDataLength != sizeof(DiscoveryAnswer) ||
      std::memcmp(host->receivedData, &DiscoveryAnswer, sizeof(DiscoveryAnswer)) != 0) {
    return 0;
  }
  // Does nothing while the host is connected, because it has room for one server.
  enet_host_connect(host, &host->receivedAddress, 1, 0);
  return 1;
}

// Whatever comes over the network may be broken or forged.
void Deliver(AMessageDispatcher& dispatcher, const std::string& bytes) {
  // Catches what the dispatcher throws as well, so a bad packet costs that packet and not the
  // whole update.
  try {
    dispatcher.Receive(ReadMessage(bytes));
  } catch (const std::exception& error) {
    EngineLoggerUtils::Warning("UdpAdapter", "A packet was dropped: {}", error.what());
  }
}

}  // namespace

// The host is built from `_settings`, as the parameter has been moved from by then. `_settings`
// must therefore stay declared before `_host`.
ServerNetworkAdapter::ServerNetworkAdapter(ServerMessageDispatcher& dispatcher, UdpSettings settings)
    : _settings(std::move(settings)),
      _dispatcher(dispatcher),
      _host(_settings.OwnAddress, _settings.Port, AnswerDiscovery) {
  if (_settings.ConnectionKey.empty()) throw std::runtime_error("A server needs a key");
  _subscriptions += _host.Connected.Subscribe([this] { _connectedAt = std::chrono::steady_clock::now(); });
  _subscriptions += _host.Received.Subscribe([this](const std::string& bytes) { OnReceived(bytes); });
  _subscriptions += _host.Disconnected.Subscribe([this] { _isClientLetIn = false; });
}

void ServerNetworkAdapter::Update() {
  _host.Update();
  if (!_host.HasPeer() || _isClientLetIn) return;
  if (std::chrono::steady_clock::now() - _connectedAt > TimeToShowKey) _host.Disconnect();
}

void ServerNetworkAdapter::OnReceived(const std::string& bytes) {
  if (_isClientLetIn) return Deliver(_dispatcher, bytes);
  if (bytes == _settings.ConnectionKey) {
    _isClientLetIn = true;
    OnConnectRequested.Publish();
  } else {
    EngineLoggerUtils::Warning("UdpAdapter", "A client without the key was sent away");
    // Publishes no Disconnected, which is enough here, since `_isClientLetIn` is still false.
    _host.Disconnect();
  }
}

void ServerNetworkAdapter::SendToClient(Parcel parcel) {
  if (_isClientLetIn) _host.SendMessage(parcel);
}

ClientNetworkAdapter::ClientNetworkAdapter(ClientMessageDispatcher& dispatcher, UdpSettings settings)
    : _settings(std::move(settings)), _dispatcher(dispatcher) {}

void ClientNetworkAdapter::Connect() {
  if (_host) return;
  // Port 0 takes any free port; the port in the settings is the server's, used below for the
  // question.
  _host = std::make_unique<UdpHost>(_settings.OwnAddress, 0, ConnectToWhoAnswers);
  // Sent as plain bytes and not as a message, because the server compares them with its key
  // directly.
  _subscriptions += _host->Connected.Subscribe([this] { _host->Send(_settings.ConnectionKey); });
  _subscriptions +=
      _host->Received.Subscribe([this](const std::string& bytes) { Deliver(_dispatcher, bytes); });
}

void ClientNetworkAdapter::Update() {
  if (!_host) return;
  _host->Update();
  if (_host->HasPeer()) return;
  ENetAddress everybody{.host = ENET_HOST_BROADCAST, .port = static_cast<enet_uint16>(_settings.Port)};
  enet_address_set_host(&everybody, _settings.DiscoveryAddress.c_str());
  SendPlain(_host->GetHost(), everybody, &DiscoveryQuestion, sizeof(DiscoveryQuestion));
}

void ClientNetworkAdapter::SendToServer(Parcel parcel) {
  if (_host) _host->SendMessage(parcel);
}

}  // namespace Varnholt::Common
