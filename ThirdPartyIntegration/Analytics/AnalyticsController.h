#pragma once

#include "App/Common/Services/ManagerFactory.h"
#include "KW/Analytics/AbstractAnalyticsController.h"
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
  // Whether events stand in the log, and whether the services hear of them.
  void Init(bool buildLogs, bool sendEvents);

  template <class ParamContainer>
  void SendEvent(const ParamContainer& container) const {
    Send(container.GetEvent());
  }

 private:
  std::vector<std::unique_ptr<KW::IAnalyticsAdapter>> GetAdapters() override;
  void Send(const AnalyticsEvent& event) const;

  bool _buildLogs = false;
  bool _sendEvents = false;
};

}  // namespace Varnholt::Common
