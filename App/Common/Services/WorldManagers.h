#pragma once

#include <type_traits>

#include "App/Common/Services/DesignData.h"
#include "App/Common/Services/DiContext.h"
#include "App/Common/Services/ManagerFactory.h"

namespace Varnholt::Common {

// Process-wide managers that each new world of one side has among its services.
//
//   WorldManagers<ConfigManager, ServerEntityRegistry, StorageManager>::BindTo(world);
template <class... Manager>
struct WorldManagers {
  static void BindTo(Engine::World& world) {
    DiContext& services = ServicesOf(world);
    if (const auto& tiles = ManagerFactory::Get<DesignData>().TileRegistry) services.Add(*tiles);
    (services.Add(ManagerFactory::Get<Manager>()), ...);
    // Injection comes last, so that each manager finds all others.
    (Inject(services, ManagerFactory::Get<Manager>()), ...);
  }
  // Gives the composed world to those that have a `void SetWorld(Engine::World&)`.
  static void HandOut(Engine::World& world) { (SetWorld(ManagerFactory::Get<Manager>(), world), ...); }

 private:
  template <class M>
  static void Inject(DiContext& services, M& manager) {
    if constexpr (std::is_base_of_v<IInjectable, M>) services.Inject(manager);
  }
  template <class M>
  static void SetWorld(M& manager, Engine::World& world) {
    if constexpr (requires { manager.SetWorld(world); }) manager.SetWorld(world);
  }
};

}  // namespace Varnholt::Common
