#include "Main/Host/RealServices.h"

#include "Engine/App/Application.h"
#include "Main/Host/Platform.h"

namespace Varnholt {

void ConnectServices(Engine::Application& application) {
  Engine::Services& services = application.GetServices();
  if (auto notifications = OpenNotifications(application.GetMainThread()))
    services.Notifications = std::move(notifications);
}

}  // namespace Varnholt
