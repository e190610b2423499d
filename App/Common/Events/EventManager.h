#pragma once

#include <functional>
#include <memory>
#include <typeindex>
#include <unordered_map>

#include "App/Common/Services/ManagerFactory.h"
#include "Engine/Core/Signal.h"
#include "Engine/Core/TypeName.h"

namespace Varnholt::Common {

// Tells the systems and managers of one world at once what has happened there. Events are plain structs and
// never cross to the other world.
class EventManager : public IManager {
 public:
  template <class T>
  [[nodiscard]] Engine::Subscription Subscribe(std::function<void(const T&)> listener) {
    std::shared_ptr<void>& signal = _signals[typeid(T)];
    if (!signal) signal = std::make_shared<Engine::Signal<T>>(Engine::ShortTypeName(typeid(T)));
    return static_cast<Engine::Signal<T>*>(signal.get())->Subscribe(std::move(listener));
  }

  template <class T>
  void Publish(const T& event) {
    const auto found = _signals.find(typeid(T));
    if (found == _signals.end()) return;
    // The copy keeps the signal alive: a listener may end the last thing that held this world.
    const std::shared_ptr<void> signal = found->second;
    static_cast<Engine::Signal<T>*>(signal.get())->Publish(event);
  }

 private:
  std::unordered_map<std::type_index, std::shared_ptr<void>> _signals;
};

// The events of the client's world. The server has a manager of its own.
class ClientEventManager final : public EventManager {
 public:
  using BaseService = EventManager;
};

}  // namespace Varnholt::Common
