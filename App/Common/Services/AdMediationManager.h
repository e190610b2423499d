#pragma once

#include "App/Common/Services/ManagerFactory.h"
#include "Engine/Core/Signal.h"

namespace Varnholt::Common {

// Start-up waits until the service that brings the ads has told this manager that it is ready.
class AdMediationManager final : public IManager {
 public:
  Engine::Property<bool> IsInitialized{false};
};

}  // namespace Varnholt::Common
