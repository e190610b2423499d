/*
 * Passes the money that an ad has brought to the mobile back end as an ad impression, under the
 * platform given at construction, and drops events with another name.
 */
#include "ThirdPartyIntegration/Analytics/BackEndAnalyticsAdapter.h"

#include "Engine/App/Application.h"
#include "ThirdPartyIntegration/Analytics/AdsAnalytics.h"

namespace Varnholt::Common {

void BackEndAnalyticsAdapter::SendCustomEvent(const std::string& eventName,
                                              const KW::AnalyticsParameters& parameters) {
  if (eventName != "AdsRevenue") return;
  Engine::Application::Current().GetServices().BackEndAnalytics->SendAdImpression(
      _adPlatform, AdsRevenueEventParamContainer::ReadRevenue(parameters));
}

}  // namespace Varnholt::Common
