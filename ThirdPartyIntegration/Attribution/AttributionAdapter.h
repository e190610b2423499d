#pragma once

#include "Engine/Services/Attribution.h"
#include "KW/Analytics/AbstractAnalyticsController.h"
#include "Settings/AnalyticsSettings.h"

namespace Varnholt::Client {

class LocalStatisticManager;

// The service that finds out which advertisement brought the player. It hears of the events for which the
// settings have a token, and of the money that ads bring.
class AttributionAdapter final : public KW::IAnalyticsAdapter {
 public:
  // The statistics must outlive it.
  AttributionAdapter(Common::AttributionSettings settings, const LocalStatisticManager& statistics)
      : _settings(std::move(settings)), _statistics(statistics) {}

  void Initialize() override;
  void SendCustomEvent(const std::string& eventName, const KW::AnalyticsParameters& parameters) override;

 private:
  Engine::Attribution::Parameters GetSession() const;

  Common::AttributionSettings _settings;
  const LocalStatisticManager& _statistics;
};

}  // namespace Varnholt::Client
