/*
 * Wraps an ENet host with room for one peer and one channel. Update takes ENet's events until none
 * is left, keeps `_peer` in step with them and publishes them as signals. Subscribers may send or
 * disconnect from within that loop.
 */
#include "App/UdpAdapter/UdpHost.h"

#include <stdexcept>

#include "App/Common/Messages/MessageCatalogue.h"
#include "Vocabulary/EngineLoggerUtils.h"

namespace Varnholt::Common {
namespace {

// 16 MiB, or 16,777,216 bytes. ENet refuses to send a larger packet, and Send then destroys it.
constexpr size_t LargestMessage = 16 << 20;

void StartLibrary() {
  static const bool isReady = enet_initialize() == 0;
  if (!isReady) throw std::runtime_error("The network cannot be used");
}

}  // namespace

UdpHost::UdpHost(const std::string& ownAddress, int port, Discovery discovery) {
  StartLibrary();
  ENetAddress address{.host = ENET_HOST_ANY, .port = static_cast<enet_uint16>(port)};
  if (enet_address_set_host_ip(&address, ownAddress.c_str()) != 0)
    throw std::runtime_error(fmt::format("\"{}\" is no address", ownAddress));
  _host.reset(enet_host_create(&address, 1, 1, 0, 0));
  if (!_host) throw std::runtime_error(fmt::format("UDP port {} cannot be opened", port));
  _host->maximumPacketSize = LargestMessage;
  _host->intercept = discovery;
  enet_socket_set_option(_host->socket, ENET_SOCKOPT_BROADCAST, 1);
}

void UdpHost::Update() {
  ENetEvent event;
  while (enet_host_service(_host.get(), &event, 0) > 0) {
    switch (event.type) {
      case ENET_EVENT_TYPE_CONNECT:
        // Set before the signal, because the client sends its key from inside Connected.
        _peer = event.peer;
        Connected.Publish();
        break;
      case ENET_EVENT_TYPE_DISCONNECT:
        _peer = nullptr;
        Disconnected.Publish();
        break;
      case ENET_EVENT_TYPE_RECEIVE: {
        const std::string bytes(reinterpret_cast<const char*>(event.packet->data), event.packet->dataLength);
        enet_packet_destroy(event.packet);
        // A subscriber may have called Disconnect earlier in this loop; what still arrives after
        // that is dropped.
        if (_peer) Received.Publish(bytes);
        break;
      }
      case ENET_EVENT_TYPE_NONE: break;
    }
  }
}

// Needs a peer. ENet owns the packet only if sending succeeds, so a refused one is destroyed here.
void UdpHost::Send(const std::string& bytes) {
  ENetPacket* const packet = enet_packet_create(bytes.data(), bytes.size(), ENET_PACKET_FLAG_RELIABLE);
  if (enet_peer_send(_peer, 0, packet) != 0) enet_packet_destroy(packet);
}

void UdpHost::SendMessage(const Parcel& parcel) {
  if (_peer) {
    Send(WriteMessage(parcel));
  } else {
    EngineLoggerUtils::Warning("UdpHost", "Nobody is connected: {} is lost", parcel.Type->Name);
  }
}

void UdpHost::Disconnect() {
  // ENet reports no event for this kind of disconnect, so `_peer` is cleared here and Disconnected
  // is not published.
  if (_peer) enet_peer_disconnect_now(std::exchange(_peer, nullptr), 0);
}

}  // namespace Varnholt::Common
