#pragma once

#include "App/Adapter/NetworkAdapter.h"
#include "App/Common/Services/DiContext.h"

namespace Varnholt::Common {

// Sends a message from the client's world to the server, or from the server's to the client.
template <Message T>
void SendToOtherSide(Engine::World& world, T message) {
  const DiContext& services = ServicesOf(world);
  if constexpr (T::ReceivedBy == Side::Client) {
    services.Need<IServerAdapter>().ServerSendMessage(std::move(message));
  } else if constexpr (T::ReceivedBy == Side::Server) {
    services.Need<IClientAdapter>().ClientSendMessage(std::move(message));
  } else if (auto* const server = services.Get<IServerAdapter>()) {
    server->ServerSendMessage(std::move(message));
  } else {
    services.Need<IClientAdapter>().ClientSendMessage(std::move(message));
  }
}

}  // namespace Varnholt::Common
