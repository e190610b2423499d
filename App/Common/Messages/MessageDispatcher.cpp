/*
 * Collects the parcels that arrive for one side and hands them to the subscribers of their type
 * when Dispatch is called. Subscribing and receiving both refuse a type that this side does not
 * receive.
 */
#include "App/Common/Messages/MessageDispatcher.h"

#include <fmt/core.h>

#include <stdexcept>

namespace Varnholt::Common {

void AMessageDispatcher::RequireReceiver(const MessageType& type) const {
  if (!Receives(_side, type.ReceivedBy)) {
    throw std::logic_error(fmt::format("{} does not come to this side", type.Name));
  }
}

Engine::Subscription AMessageDispatcher::Listen(const MessageType& type, Received::Callback listener) {
  RequireReceiver(type);
  std::unique_ptr<Received>& listeners = _listeners[&type];
  // The signal is made with the first subscription. A message whose type has none is dropped by
  // Dispatch without an error.
  if (!listeners) listeners = std::make_unique<Received>(type.Name);
  return listeners->Subscribe(std::move(listener));
}

void AMessageDispatcher::Receive(Parcel parcel) {
  RequireReceiver(*parcel.Type);
  _received.push_back(std::move(parcel));
}

void AMessageDispatcher::Dispatch() {
  // The queue is emptied before the first listener runs. A parcel that a listener causes to arrive
  // goes into the new queue and waits for the next call, and it cannot disturb this loop.
  for (const Parcel& parcel : std::exchange(_received, {})) {
    const auto listeners = _listeners.find(parcel.Type);
    if (listeners != _listeners.end()) listeners->second->Publish(parcel.Message);
  }
}

}  // namespace Varnholt::Common
