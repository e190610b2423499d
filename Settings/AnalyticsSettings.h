#pragma once

#include <map>
#include <string>

#include "KW/Analytics/KWAnalyticsSettings.h"

namespace Varnholt::Common {

// How this game is known to the service that finds out which advertisement brought the player.
struct AttributionSettings {
  static const Engine::Record& Description();

  std::string AppToken;
  // What the service calls the events that it shall hear of. It hears of no others.
  std::map<std::string, std::string> EventTokens;
  // The network that pays for the ads.
  std::string AdRevenueSource;
};

// Events that tell how the game is played.
struct AnalyticsSettings {
  static const Engine::Record& Description();

  // Whether events stand in the log, and whether the services hear of them.
  bool BuildLogs = false;
  bool SendEvents = false;
  // What the services call this game, and the platform that brings its ads.
  std::string ProductAnalyticsId;
  std::string AdPlatform;
  AttributionSettings Attribution;
  KW::KWAnalyticsSettings KWAnalyticsSettings;
};

}  // namespace Varnholt::Common
