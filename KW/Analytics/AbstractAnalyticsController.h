#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "Engine/Core/Log.h"
#include "KW/Analytics/AnalyticsParameters.h"
#include "KW/Analytics/KWAnalyticsSettings.h"

namespace KW {

// One service that hears how the game is played.
class IAnalyticsAdapter {
 public:
  virtual ~IAnalyticsAdapter() = default;

  virtual void Initialize() = 0;
  virtual void SendCustomEvent(const std::string& eventName, const AnalyticsParameters& parameters) = 0;
};

// Tells every event to all adapters, in the order in which they were initialized. What is wrong with one of
// them costs neither the others nor the game anything.
template <class TIAnalytics>
class AbstractAnalyticsController {
 public:
  virtual ~AbstractAnalyticsController() = default;

  void Initialize(const KWAnalyticsSettings& settings = {}) {
    settings.Apply();
    for (std::unique_ptr<TIAnalytics>& adapter : GetAdapters()) Add(std::move(adapter));
  }
  // Initializes the adapter. One that fails is logged and left out.
  void Add(std::unique_ptr<TIAnalytics> adapter) {
    if (Engine::Guard("KWAnalytics", [&] { adapter->Initialize(); }))
      _analytics.push_back(std::move(adapter));
  }

  void SendCustomEvent(const std::string& eventName, AnalyticsParameters parameters = {}) const {
    parameters.Merge(GetDefaultParameters());
    SendEvent([&](TIAnalytics& adapter) { adapter.SendCustomEvent(eventName, parameters); });
  }
  void SendEvent(const std::function<void(TIAnalytics&)>& adapterCall) const {
    for (const std::unique_ptr<TIAnalytics>& adapter : _analytics) {
      Engine::Guard("KWAnalytics", [&] { adapterCall(*adapter); });
    }
  }

 protected:
  virtual std::vector<std::unique_ptr<TIAnalytics>> GetAdapters() = 0;
  // Parameters that go with every event.
  virtual AnalyticsParameters GetDefaultParameters() const { return {}; }

 private:
  std::vector<std::unique_ptr<TIAnalytics>> _analytics;
};

}  // namespace KW
