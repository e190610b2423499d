#pragma once

#include <memory>
#include <typeindex>
#include <unordered_map>
#include <vector>

namespace Varnholt::Common {

// A service that lives for the whole process and is made on first request.
class IManager {
 public:
  virtual ~IManager() = default;
};

// Forgets what belongs to the current session: subscriptions, caches, queues.
class IResettableModule {
 public:
  virtual ~IResettableModule() = default;
  virtual void Reset() = 0;
};
// Reset when the client's session starts anew.
class IClientResettableModule : public virtual IResettableModule {};
// Reset when the server stops playing a map.
class IServerResettableModule : public virtual IResettableModule {};

// One of each manager. The exact type is the key: a manager and its base are two objects.
class ManagerFactory {
 public:
  static ManagerFactory& Instance();

  template <class T>
  static T& Get() {
    return Instance().GetManager<T>();
  }

  template <class T>
  T& GetManager() {
    if (const auto found = _byType.find(typeid(T)); found != _byType.end())
      return static_cast<T&>(*found->second);
    // Stored only once it is complete: its constructor may ask for other managers.
    auto manager = std::make_unique<T>();
    T& created = *manager;
    _byType.emplace(typeid(T), manager.get());
    _managers.push_back(std::move(manager));
    return created;
  }

  // Resets all managers of a kind, in the order in which they were made. One that throws is logged.
  template <class Kind>
  void ResetManagers() {
    ResetWhere([](IManager& manager) -> IResettableModule* { return dynamic_cast<Kind*>(&manager); });
  }

  // Ends all managers, the last made first. For the very end of the process, and for tests.
  void Clear();

 private:
  void ResetWhere(IResettableModule* (*select)(IManager&));

  std::unordered_map<std::type_index, IManager*> _byType;
  std::vector<std::unique_ptr<IManager>> _managers;
};

}  // namespace Varnholt::Common
