#pragma once

#include <fmt/core.h>

#include <stdexcept>
#include <typeindex>
#include <unordered_map>
#include <vector>

#include "Engine/Core/Log.h"
#include "Engine/Core/TypeName.h"

namespace Engine {
class World;
}

namespace Varnholt::Common {

class DiContext;

// The services of a world, for its systems.
DiContext& ServicesOf(Engine::World& world);

template <class...>
struct Types {};

// Something that takes its collaborators from the world it comes into: a view, a window, a manager.
class IInjectable {
 public:
  virtual ~IInjectable() = default;

 protected:
  virtual void Inject(DiContext& services) = 0;

 private:
  friend class DiContext;
  int _injectedIn = 0;
};

// The services of one world. "None" is an answer: no StorageManager means the client, no ChangesManager the
// server.
//
// A service is found under its own class. It may name two things more:
//
//   using BaseService = EntityRegistry;                    its immediate base, claimed when still free
//   using Interfaces = Types<IManager, IServerAdapter>;    found while it is the only one that has them
class DiContext {
 public:
  DiContext();
  DiContext(const DiContext&) = delete;
  DiContext& operator=(const DiContext&) = delete;

  template <class T>
  void Add(T& service);
  template <class T>
  void AddInject(T& service) {
    Add(service);
    Inject(service);
  }

  // The service, or null.
  template <class T>
  T* Get() const;
  // The service, or null with a line in the log: for an object that is handed its services and may lack one.
  template <class T>
  T* GetOrLog() const;
  // For a caller that cannot do without: throws when the service is missing.
  template <class T>
  T& Need() const;
  template <class T>
  std::vector<T*> GetList() const;

  // Hands the object its services, once in this world however often it leaves a pool.
  void Inject(IInjectable& object);

 private:
  using Key = std::type_index;

  template <class T>
  T* Bound() const {
    const auto found = _byClass.find(typeid(T));
    return found != _byClass.end() ? static_cast<T*>(found->second) : nullptr;
  }
  template <class T, class... Interfaces>
  void AddInterfaces(T& service, Types<Interfaces...>) {
    (AddImplementer(typeid(Interfaces), static_cast<Interfaces*>(&service)), ...);
  }
  void AddImplementer(Key type, void* service);
  const std::vector<void*>& Implementers(Key type) const;

  int _number;
  std::unordered_map<Key, void*> _byClass;
  std::unordered_map<Key, std::vector<void*>> _byInterface;
};

template <class T>
void DiContext::Add(T& service) {
  if constexpr (requires { typename T::BaseService; }) {
    using Base = typename T::BaseService;
    _byClass.try_emplace(typeid(Base), static_cast<Base*>(&service));
  }
  if (!_byClass.try_emplace(typeid(T), &service).second) {
    Engine::Log::Info("{} is already bound", Engine::ShortTypeName(typeid(T)));
  }
  if constexpr (requires { typename T::Interfaces; }) AddInterfaces(service, typename T::Interfaces{});
}

template <class T>
T* DiContext::Get() const {
  if (T* const own = Bound<T>()) return own;
  if constexpr (requires { typename T::BaseService; }) {
    if (auto* const base = Bound<typename T::BaseService>()) {
      if (T* const derived = dynamic_cast<T*>(base)) return derived;
      throw std::logic_error(fmt::format("The service bound for the base of {} is another one",
                                         Engine::ShortTypeName(typeid(T))));
    }
  }
  const std::vector<void*>& implementers = Implementers(typeid(T));
  if (implementers.size() > 1) {
    throw std::logic_error(fmt::format("trying to resolve 1 element of type {} from list count {}",
                                       Engine::ShortTypeName(typeid(T)), implementers.size()));
  }
  return implementers.empty() ? nullptr : static_cast<T*>(implementers.front());
}

template <class T>
T* DiContext::GetOrLog() const {
  T* const service = Get<T>();
  if (!service) Engine::Log::Warning("cant resolve by type {}", Engine::ShortTypeName(typeid(T)));
  return service;
}

template <class T>
T& DiContext::Need() const {
  if (T* const service = Get<T>()) return *service;
  throw std::logic_error(fmt::format("The world has no service {}", Engine::ShortTypeName(typeid(T))));
}

template <class T>
std::vector<T*> DiContext::GetList() const {
  std::vector<T*> list;
  for (void* const service : Implementers(typeid(T))) list.push_back(static_cast<T*>(service));
  return list;
}

}  // namespace Varnholt::Common
