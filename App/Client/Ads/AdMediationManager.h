#pragma once

#include "App/Common/Services/ManagerFactory.h"
#include "Engine/Core/Signal.h"
#include "Engine/Services/AdMediation.h"

namespace Varnholt::Client {

// Start-up waits until the service that brings the ads is ready.
class AdMediationManager final : public Common::IManager {
 public:
  // To be called before anyone starts the service, which must outlive the manager.
  void Follow(Engine::AdMediation& mediation) {
    _initialized = mediation.Initialized.Subscribe([this] { IsInitialized.Set(true); });
  }

  Engine::Property<bool> IsInitialized{false};

 private:
  Engine::Subscription _initialized;
};

}  // namespace Varnholt::Client
