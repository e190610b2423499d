#pragma once

#include "KW/Analytics/AbstractAnalyticsController.h"

namespace Varnholt::Common {

// The mobile back end hears only of the money that ads bring.
class BackEndAnalyticsAdapter final : public KW::IAnalyticsAdapter {
 public:
  explicit BackEndAnalyticsAdapter(std::string adPlatform) : _adPlatform(std::move(adPlatform)) {}

  void Initialize() override {}
  void SendCustomEvent(const std::string& eventName, const KW::AnalyticsParameters& parameters) override;

 private:
  std::string _adPlatform;
};

}  // namespace Varnholt::Common
