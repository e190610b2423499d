#pragma once

#include "App/Common/Services/ManagerFactory.h"
#include "KW/Analytics/AbstractAnalyticsController.h"
#include "Settings/AnalyticsSettings.h"
#include "ThirdPartyIntegration/Analytics/AnalyticsEvent.h"

namespace Varnholt::Common {

// The one way to the analytics, for both sides:
//
//   analytics.SendEvent(StartQuestEventParamContainer{.QuestIdx = 100012, .QuestName = "Bridge"});
//
// Which service hears of an event is up to the services' adapters.
class AnalyticsController final : public KW::AbstractAnalyticsController<KW::IAnalyticsAdapter>,
                                  public IManager {
 public:
  void Init(const AnalyticsSettings& settings);

  template <class ParamContainer>
  void SendEvent(const ParamContainer& container) const {
    Send(container.GetEvent());
  }

 private:
  std::vector<std::unique_ptr<KW::IAnalyticsAdapter>> GetAdapters() override;
  void Send(const AnalyticsEvent& event) const;

  AnalyticsSettings _settings;
};

}  // namespace Varnholt::Common
