#pragma once

#include "App/Client/Statistics/FPSTracker.h"
#include "App/Common/Services/ManagerFactory.h"

namespace Varnholt::Common {
class AnalyticsController;
}

namespace Varnholt::Client {

class ClientSaveManager;

// Reports, once for each installation, how smoothly the game runs. It measures from the start of the game
// until the player leaves the first map; what is not reported by then waits for the next start.
class FPSTrackerProviderManager final : public Common::IManager, public Common::IClientResettableModule {
 public:
  // The arguments must outlive the manager.
  void Initialize(ClientSaveManager& saveManager, const Common::AnalyticsController& analyticsController);

  // Null when nothing is measured.
  FPSTracker* Tracker() const { return _tracker.Get(); }
  // -1 when nothing is measured.
  int AverageFPS() const { return _tracker ? _tracker->AverageFPS() : -1; }

  void Reset() override;

 private:
  Engine::Ref<FPSTracker> _tracker;
};

}  // namespace Varnholt::Client
