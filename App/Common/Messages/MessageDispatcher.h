#pragma once

#include <functional>
#include <memory>
#include <unordered_map>
#include <vector>

#include "App/Common/Messages/Message.h"
#include "Engine/Core/Signal.h"

namespace Varnholt::Common {

// One side's end of the road between client and server.
//
// 1. Sending never delivers: a message waits for the receiving side's next Dispatch.
// 2. A dispatch delivers what had arrived when it began, in order of arrival over all types.
// 3. A subscriber that throws is logged; the other subscribers and messages still get their turn.
class AMessageDispatcher {
 public:
  explicit AMessageDispatcher(Side side) : _side(side) {}
  virtual ~AMessageDispatcher() = default;

  template <Message T>
  [[nodiscard]] Engine::Subscription Subscribe(std::function<void(const Borrowed<T>&)> listener) {
    return Listen(TypeOfMessage<T>(),
                  [listener = std::move(listener)](const std::shared_ptr<const void>& message) {
                    listener(std::static_pointer_cast<const T>(message));
                  });
  }

  void Receive(Parcel parcel);
  void Dispatch();
  // Forgets what has not been delivered.
  void Reset() { _received.clear(); }

 private:
  using Received = Engine::Signal<std::shared_ptr<const void>>;

  Engine::Subscription Listen(const MessageType& type, Received::Callback listener);
  void RequireReceiver(const MessageType& type) const;

  Side _side;
  std::unordered_map<const MessageType*, std::unique_ptr<Received>> _listeners;
  std::vector<Parcel> _received;
};

// Told apart by class, so that a wrong subscription of one side's own code does not compile.
template <Side Here>
class SideMessageDispatcher final : public AMessageDispatcher {
 public:
  using BaseService = AMessageDispatcher;

  SideMessageDispatcher() : AMessageDispatcher(Here) {}

  template <Message T>
  requires(Receives(Here, T::ReceivedBy)) [[nodiscard]] Engine::Subscription
      Subscribe(std::function<void(const Borrowed<T>&)> listener) {
    return AMessageDispatcher::Subscribe<T>(std::move(listener));
  }
};
using ClientMessageDispatcher = SideMessageDispatcher<Side::Client>;
using ServerMessageDispatcher = SideMessageDispatcher<Side::Server>;

}  // namespace Varnholt::Common
