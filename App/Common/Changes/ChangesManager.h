#pragma once

#include <functional>
#include <memory>
#include <unordered_map>
#include <vector>

#include "App/Common/Services/ManagerFactory.h"
#include "Engine/Core/Signal.h"
#include "Engine/Ecs/ComponentType.h"
#include "Engine/Ecs/Entity.h"

namespace Varnholt::Common {

// Tells views and windows that a component of an entity has changed. Only the client has it: shared rules
// report their changes when their world's services hold one.
//
// 1. A change that was appended is told once a frame, however often it was appended, before the views update.
// 2. Changes tell in the order in which they were first appended.
class ChangesManager final : public IManager, public IClientResettableModule {
 public:
  template <class T>
  void AppendChanges(Engine::Entity entity) {
    _appended.push_back({entity, Engine::ComponentOf<T>().Number});
  }
  // Tells the subscribers at once.
  template <class T>
  void FireChanges(Engine::Entity entity) {
    Fire({entity, Engine::ComponentOf<T>().Number});
  }
  // Tells everything that was appended; what the subscribers append waits for the next time.
  void FireAppended();

  // Calls back at once, whether or not the entity has the component, and then at each change.
  template <class T>
  [[nodiscard]] Engine::Subscription Subscribe(Engine::Entity entity, std::function<void()> callback) {
    Engine::Subscription subscription = SubscribeWithoutInvoke<T>(entity, callback);
    callback();
    return subscription;
  }
  template <class T>
  [[nodiscard]] Engine::Subscription SubscribeWithoutInvoke(Engine::Entity entity,
                                                            std::function<void()> callback) {
    return Listen({entity, Engine::ComponentOf<T>().Number}, std::move(callback));
  }

  void Reset() override;

 private:
  struct Change {
    Engine::Entity Entity;
    int Component;
    friend bool operator==(const Change&, const Change&) = default;
  };
  struct Hash {
    size_t operator()(const Change& change) const {
      return std::hash<Engine::Entity>()(change.Entity) * 8191 + change.Component;
    }
  };

  Engine::Subscription Listen(const Change& change, std::function<void()> callback);
  void Fire(const Change& change);

  std::unordered_map<Change, std::shared_ptr<Engine::Signal<>>, Hash> _listeners;
  std::vector<Change> _appended;
};

}  // namespace Varnholt::Common
