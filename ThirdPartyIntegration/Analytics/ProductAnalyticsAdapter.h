#pragma once

#include "KW/Analytics/AbstractAnalyticsController.h"

namespace Varnholt::Common {

// The service that shows the makers how the game is played.
class ProductAnalyticsAdapter final : public KW::IAnalyticsAdapter {
 public:
  explicit ProductAnalyticsAdapter(std::string appId) : _appId(std::move(appId)) {}

  void Initialize() override;
  void SendCustomEvent(const std::string& eventName, const KW::AnalyticsParameters& parameters) override;

 private:
  std::string _appId;
};

}  // namespace Varnholt::Common
