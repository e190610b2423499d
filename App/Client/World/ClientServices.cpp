#include "App/Client/World/ClientServices.h"

#include "App/Adapter/NetworkAdapterFactory.h"
#include "App/Client/Assets/ResourceManager.h"
#include "App/Client/Localization/LocalizationManager.h"
#include "App/Client/Saves/ClientSaveManager.h"
#include "App/Client/Sounds/SoundManager.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Entities/EntityRegistry.h"
#include "App/Common/Events/EventManager.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/Common/Services/DiContext.h"
#include "App/Common/Services/GameWithInternetManager.h"
#include "App/Common/Services/PauseStatusManager.h"

namespace Varnholt::Client {
namespace {

using Common::ManagerFactory;

// The same objects in every world. One with a `void SetWorld(Engine::World&)` gets each new world, in this
// order.
using ClientManagers =
    Common::Types<Common::ConfigManager, Common::ClientEntityRegistry, Common::ChangesManager,
                  Common::ClientEventManager, Common::PauseStatusManager, AddressableManager, ResourceManager,
                  LocalizationManager, ClientSaveManager, SoundManager, UIManager,
                  Common::GameWithInternetManager>;

template <class... Managers, class Visit>
void VisitManagers(Common::Types<Managers...>, const Visit& visit) {
  (visit(ManagerFactory::Get<Managers>()), ...);
}

}  // namespace

void BindClientServices(Engine::World& world) {
  Common::DiContext& services = Common::ServicesOf(world);
  Common::NetworkAdapterFactory& adapters = ManagerFactory::Get<Common::NetworkAdapterFactory>();
  services.Add(adapters.ClientAdapter());
  services.Add(adapters.ClientDispatcher());
  VisitManagers(ClientManagers(), [&](auto& manager) { services.Add(manager); });
  // Only now, so that each finds all others.
  VisitManagers(ClientManagers(), [&]<class Manager>(Manager& manager) {
    if constexpr (std::is_base_of_v<Common::IInjectable, Manager>) services.Inject(manager);
  });
}

void HandOutWorld(Engine::World& world) {
  VisitManagers(ClientManagers(), [&](auto& manager) {
    if constexpr (requires { manager.SetWorld(world); }) manager.SetWorld(world);
  });
  ManagerFactory::Get<Common::GameWithInternetManager>().StartWatching();
}

}  // namespace Varnholt::Client
