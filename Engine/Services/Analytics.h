#pragma once

#include <string>

#include "Engine/Core/Future.h"
#include "Engine/Core/OrderedMap.h"
#include "Engine/Services/AdMediation.h"

namespace Engine {

struct AnalyticsIds {
  std::string Device;
  std::string User;
  std::string Version;
};

// Tells the makers how the game is played.
class ProductAnalytics {
 public:
  using Texts = OrderedMap<std::string, std::string>;
  using Numbers = OrderedMap<std::string, int>;

  virtual ~ProductAnalytics() = default;

  virtual void Start(const std::string& appId) = 0;
  virtual void SendEvent(const std::string& name, const Texts& texts, const Numbers& numbers) = 0;
  virtual Future<AnalyticsIds> RequestIds() = 0;
};

// The mobile back end hears of ads only.
class BackEndAnalytics {
 public:
  virtual ~BackEndAnalytics() = default;

  virtual void SendAdImpression(const std::string& platform, const AdRevenue& revenue) = 0;
};

// Learns that the game is used.
class SocialNetwork {
 public:
  virtual ~SocialNetwork() = default;

  virtual Future<Done> Start() = 0;
  virtual bool IsStarted() const = 0;
  virtual void SendActivation() = 0;
};

}  // namespace Engine
