#include "ThirdPartyIntegration/Analytics/AnalyticsController.h"

#include "ThirdPartyIntegration/Analytics/BackEndAnalyticsAdapter.h"
#include "ThirdPartyIntegration/Analytics/ProductAnalyticsAdapter.h"
#include "Vocabulary/EngineLoggerUtils.h"

namespace Varnholt::Common {

void AnalyticsController::Init(const AnalyticsSettings& settings) {
  _settings = settings;
  Initialize(settings.KWAnalyticsSettings);
}

std::vector<std::unique_ptr<KW::IAnalyticsAdapter>> AnalyticsController::GetAdapters() {
  std::vector<std::unique_ptr<KW::IAnalyticsAdapter>> adapters;
  adapters.push_back(std::make_unique<ProductAnalyticsAdapter>(_settings.ProductAnalyticsId));
  adapters.push_back(std::make_unique<BackEndAnalyticsAdapter>(_settings.AdPlatform));
  return adapters;
}

void AnalyticsController::Send(const AnalyticsEvent& event) const {
  if (event.EventType.empty()) return;
  if (_settings.BuildLogs) {
    EngineLoggerUtils::Info(
        "AnalyticsController event", "Event Name - {}{}", event.EventType,
        event.Parameters.IsEmpty() ? " with out params" : " parameters: " + event.Parameters.ToString());
  }
  if (_settings.SendEvents) SendCustomEvent(event.EventType, event.Parameters);
}

}  // namespace Varnholt::Common
