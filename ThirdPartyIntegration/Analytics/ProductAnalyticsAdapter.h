#pragma once

#include "KW/Analytics/AbstractAnalyticsController.h"

namespace Varnholt::Common {

// The service that shows the makers how the game is played.
class ProductAnalyticsAdapter final : public KW::IAnalyticsAdapter {
 public:
  void Initialize() override;
  void SendCustomEvent(const std::string& eventName, const KW::AnalyticsParameters& parameters) override;
};

}  // namespace Varnholt::Common
