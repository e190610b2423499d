#pragma once

#include <fmt/core.h>

#include <functional>
#include <memory>
#include <stdexcept>
#include <typeindex>
#include <unordered_map>
#include <vector>

#include "App/Common/Messages/Message.h"
#include "Engine/Core/Signal.h"
#include "Engine/Core/TypeName.h"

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
    RequireReceiver<T>();
    return HandlerOf<T>().Received.Subscribe(std::move(listener));
  }

  template <Message T>
  void Receive(T message) {
    RequireReceiver<T>();
    _received.push_back({&HandlerOf<T>(), std::make_shared<const T>(std::move(message))});
  }

  void Dispatch();
  // Forgets what has not been delivered.
  void Reset() { _received.clear(); }

 private:
  struct IHandler {
    virtual ~IHandler() = default;
    virtual void Handle(const std::shared_ptr<const void>& message) = 0;
  };
  template <class T>
  struct Handler : IHandler {
    Engine::Signal<Borrowed<T>> Received{Engine::ShortTypeName(typeid(T))};
    void Handle(const std::shared_ptr<const void>& message) override {
      Received.Publish(std::static_pointer_cast<const T>(message));
    }
  };
  struct Waiting {
    IHandler* Handler;
    std::shared_ptr<const void> Message;
  };

  template <class T>
  void RequireReceiver() const {
    if (!Receives(_side, T::ReceivedBy)) {
      throw std::logic_error(fmt::format("{} does not come to this side", Engine::ShortTypeName(typeid(T))));
    }
  }
  template <class T>
  Handler<T>& HandlerOf() {
    std::unique_ptr<IHandler>& handler = _handlers[typeid(T)];
    if (!handler) handler = std::make_unique<Handler<T>>();
    return static_cast<Handler<T>&>(*handler);
  }

  Side _side;
  std::unordered_map<std::type_index, std::unique_ptr<IHandler>> _handlers;
  std::vector<Waiting> _received;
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
