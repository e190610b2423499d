#pragma once

#include <functional>
#include <vector>

#include "App/Adapter/SendToOtherSide.h"
#include "App/Common/Messages/MessageDispatcher.h"
#include "Engine/Ecs/World.h"

namespace Varnholt::Common {

// A system that talks with the other side. Messages wait until its next update, where the entities may be
// touched, and are then handled in order of arrival. A derived system lists what it handles when it is
// created or starts running; one with more to do overrides OnUpdate and calls HandleMessages.
//
//   On(&S_GearMerge::Merge);      // void Merge(const GearMergeRequestNetworkMessage& request)
class S_MessageBase : public Engine::System {
 protected:
  // One of this world's services. For one that may be missing, ask ServicesOf(GetWorld()).Get().
  template <class T>
  T& Service() const {
    return ServicesOf(GetWorld()).template Need<T>();
  }

  template <Message T>
  void Send(T message) const {
    SendToOtherSide(GetWorld(), std::move(message));
  }

  template <class System, Message T>
  void On(void (System::*handle)(const T&)) {
    _subscriptions +=
        Service<AMessageDispatcher>().template Subscribe<T>([this, handle](const Borrowed<T>& message) {
          _waiting.push_back([this, handle, message] { (static_cast<System*>(this)->*handle)(*message); });
        });
  }

  void OnUpdate() override { HandleMessages(); }
  void HandleMessages();

 private:
  Engine::Subscriptions _subscriptions;
  std::vector<std::function<void()>> _waiting;
};

}  // namespace Varnholt::Common
