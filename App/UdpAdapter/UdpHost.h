#pragma once

#include <enet/enet.h>

#include <memory>
#include <string>

#include "App/Common/Messages/Message.h"
#include "Engine/Core/Signal.h"

namespace Varnholt::Common {

struct UdpSettings {
  int Port = 5000;
  // Clients without this key are not let in. The host has to set one.
  std::string ConnectionKey = {};
  // Unless both are changed, all stays on this machine: where to be heard ("0.0.0.0" is everywhere), and
  // where clients ask for a server ("255.255.255.255" is the whole network).
  std::string OwnAddress = "127.0.0.1";
  std::string DiscoveryAddress = "127.0.0.1";
};

// One end of the road between two devices: at most one other end, and messages that arrive in order. All
// events come inside `Update`.
class UdpHost {
 public:
  // Answers packets that belong to no connection.
  using Discovery = ENetInterceptCallback;

  // With port 0, any free port is taken. Throws when the port is in use.
  UdpHost(const std::string& ownAddress, int port, Discovery discovery);

  void Update();
  void Send(const std::string& bytes);
  void SendMessage(const Parcel& parcel);
  void Disconnect();
  bool HasPeer() const { return _peer; }
  ENetHost& GetHost() { return *_host; }

  Engine::Signal<> Connected{"UDP connected"};
  Engine::Signal<> Disconnected{"UDP disconnected"};
  Engine::Signal<std::string> Received{"UDP received"};

 private:
  struct HostDeleter {
    void operator()(ENetHost* host) const { enet_host_destroy(host); }
  };

  std::unique_ptr<ENetHost, HostDeleter> _host;
  ENetPeer* _peer = nullptr;
};

// What a client that looks for a server sends to everybody, and what the server says to that.
inline constexpr char DiscoveryQuestion = 1;
inline constexpr int DiscoveryAnswer = 1;

}  // namespace Varnholt::Common
