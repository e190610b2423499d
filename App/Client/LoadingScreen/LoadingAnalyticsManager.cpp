#include "App/Client/LoadingScreen/LoadingAnalyticsManager.h"

#include "App/Client/Statistics/LocalStatisticManager.h"
#include "Engine/App/Application.h"
#include "ThirdPartyIntegration/Analytics/AnalyticsController.h"
#include "ThirdPartyIntegration/Analytics/ApplicationAnalytics.h"

namespace Varnholt::Client {
namespace {

Engine::DateTime Now() {
  return Engine::Application::Current().GetClock().UtcNow();
}

}  // namespace

void LoadingAnalyticsManager::Init(LoadingScreenManager& loadingScreen,
                                   const LocalStatisticManager& localStatistics,
                                   const Common::AnalyticsController& analyticsController) {
  _localStatistics = &localStatistics;
  _analyticsController = &analyticsController;
  _subscriptions += loadingScreen.Started.Subscribe([this](LoadingType type) { OnStarted(type); });
  _subscriptions += loadingScreen.Ended.Subscribe([this] { OnEnded(); });
  Engine::Application& application = Engine::Application::Current();
  _subscriptions += application.Quitting.Subscribe([this] { OnLeaving(); });
  _subscriptions += application.PauseChanged.Subscribe([this, &application](bool isPaused) {
    if (isPaused && application.Info().MayEndWhilePaused) OnLeaving();
  });
}

void LoadingAnalyticsManager::OnStarted(LoadingType type) {
  _isLoading = true;
  _wasLeft = false;
  _loadingType = type;
  _attemptTime = Now();
  // After a failure the player has been waiting since the first attempt.
  if (type != LoadingType::RestartAfterFailedLoading) _startTime = _lastTime = Now();
  SendAnalyticsEvent("LoadingScreenStarted");
}

void LoadingAnalyticsManager::OnEnded() {
  _isLoading = false;
  Send("LoadingScreenFinished", _startTime);
}

void LoadingAnalyticsManager::SendAnalyticsEvent(const std::string& eventName) {
  Send(eventName, std::exchange(_lastTime, Now()));
}

void LoadingAnalyticsManager::Send(const std::string& eventName, Engine::DateTime since) const {
  if (!_analyticsController) return;
  _analyticsController->SendEvent(
      Common::LoadingEventParamContainer{.EventType = eventName,
                                         .LoadingType = Engine::EnumName(_loadingType),
                                         .DurationInMs = static_cast<int>((Now() - since).Seconds() * 1000),
                                         .FirstStart = _localStatistics->SessionId() == 0});
}

void LoadingAnalyticsManager::OnLeaving() {
  if (!_isLoading || std::exchange(_wasLeft, true)) return;
  _analyticsController->SendEvent(Common::LoadingScreenExitParamContainer{
      .LoadingType = Engine::EnumName(_loadingType),
      .LoadingDuration = static_cast<int>((Now() - _attemptTime).Seconds())});
}

}  // namespace Varnholt::Client
