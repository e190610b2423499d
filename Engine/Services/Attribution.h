#pragma once

#include <string>

#include "Engine/Core/Future.h"
#include "Engine/Core/OrderedMap.h"
#include "Engine/Services/AdMediation.h"

namespace Engine {

struct AttributionIds {
  std::string Device;
  std::string Advertising;
  std::string Vendor;
  // The id by which the maker of the operating system knows the device.
  std::string PlatformAdvertising;
  std::string Version;
};

// Finds out which advertisement brought the player, and what the player is worth.
class Attribution {
 public:
  using Parameters = OrderedMap<std::string, std::string>;

  virtual ~Attribution() = default;

  virtual void Start(const std::string& appToken) = 0;
  virtual void SendEvent(const std::string& eventToken, const Parameters& parameters) = 0;
  virtual void SendAdRevenue(const std::string& source, const AdRevenue& revenue,
                             const Parameters& parameters) = 0;
  // Goes with every event from now on.
  virtual void AddGlobalParameter(const std::string& name, const std::string& value) = 0;
  virtual Future<AttributionIds> RequestIds() = 0;
  // The name of the campaign. It may come at once, much later, or never.
  virtual Future<std::string> RequestCampaign() = 0;
};

}  // namespace Engine
