#pragma once

#include <string>

#include "App/Client/LoadingScreen/LoadingScreenManager.h"
#include "Engine/Core/DateTime.h"

namespace Varnholt::Common {
class AnalyticsController;
}

namespace Varnholt::Client {

class LocalStatisticManager;

// Tells how long the player has to wait, and for what.
class LoadingAnalyticsManager final : public Common::IManager {
 public:
  // The arguments must outlive the manager.
  void Init(LoadingScreenManager& loadingScreen, const LocalStatisticManager& localStatistics,
            const Common::AnalyticsController& analyticsController);

  // A step of the loading is done: "Loading_BuildMapState".
  void SendAnalyticsEvent(const std::string& eventName);

 private:
  void OnStarted(LoadingType type);
  void OnEnded();
  void OnLeaving();
  void Send(const std::string& eventName, Engine::DateTime since) const;

  const LocalStatisticManager* _localStatistics = nullptr;
  const Common::AnalyticsController* _analyticsController = nullptr;
  Engine::Subscriptions _subscriptions;
  LoadingType _loadingType = LoadingType::GameLaunch;
  bool _isLoading = false;
  bool _wasLeft = false;
  // All times are in UTC.
  Engine::DateTime _startTime;
  Engine::DateTime _attemptTime;
  Engine::DateTime _lastTime;
};

}  // namespace Varnholt::Client
