#pragma once

#include <fmt/format.h>

#include <algorithm>
#include <concepts>
#include <ranges>
#include <stdexcept>
#include <typeindex>
#include <vector>

#include "Engine/Core/Log.h"
#include "Engine/Core/TypeName.h"

namespace KW {

// A list of services that are asked for by what they are: by their own class, or by a base that they share.
// It owns none of them.
//
//   ServiceLocator<IService> services;
//   services.Register(clock);
//   services.Get<Clock>().Tick();
template <class Service>
class ServiceLocator {
 public:
  // Register a service as what it is, not as one of its bases. It is left out, with a warning, when there
  // already is one of its class or of a class derived from that.
  template <std::derived_from<Service> T>
  void Register(T& service) {
    static_assert(!std::is_abstract_v<T>, "This is a base of the service");
    if (std::ranges::find(_services, &service) != _services.end()) {
      Engine::Log::Warning("[ServiceLocator] Service {} is already registered",
                           Engine::ShortTypeName(typeid(service)));
    } else if (TryGet<T>()) {
      Engine::Log::Warning("[ServiceLocator] Service with type {} is already registered",
                           Engine::FullTypeName(typeid(service)));
    } else {
      _services.push_back(&service);
    }
  }
  void Unregister(Service& service) {
    if (std::erase(_services, &service) == 0) {
      Engine::Log::Warning("[ServiceLocator] Can't find service {}", Engine::ShortTypeName(typeid(service)));
    }
  }
  void UnregisterAll() { _services.clear(); }

  // The first service that is a T. Throws when there is none.
  template <class T>
  T& Get() const {
    if (T* const service = TryGet<T>()) return *service;
    throw std::out_of_range(
        fmt::format("[ServiceLocator] Service of type {} is not found!", Engine::ShortTypeName(typeid(T))));
  }
  template <class T>
  T* TryGet() const {
    for (Service* const service : _services) {
      if (T* const found = dynamic_cast<T*>(service)) return found;
    }
    return nullptr;
  }
  template <class T>
  std::vector<T*> GetAll() const {
    std::vector<T*> all;
    for (Service* const service : _services) {
      if (T* const found = dynamic_cast<T*>(service)) all.push_back(found);
    }
    return all;
  }
  const std::vector<Service*>& GetAll() const { return _services; }

 private:
  std::vector<Service*> _services;
};

}  // namespace KW
