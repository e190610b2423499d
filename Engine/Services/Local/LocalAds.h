#pragma once

#include <set>
#include <vector>

#include "Engine/App/Screen.h"
#include "Engine/Services/AdMediation.h"
#include "Engine/Services/ServiceCalls.h"

namespace Engine {

// Operations: Start, Load, IsReady, Display (fails or waits: the ad never comes to the screen), Show
// (cancelled: the player closes the ad early), Revenue (gives how many reports come at once for an ad that is
// shown), ShowBanner.
class LocalAds final : public AdMediation {
 public:
  LocalAds(ServiceCalls& calls, const Screen& screen) : _calls(calls), _screen(screen) {}

  void Start(const std::string& key, const std::string& userId) override;
  void Load(const AdUnit& unit) override;
  bool IsReady(const AdUnit& unit) const override;
  void Show(const AdUnit& unit, const std::string& placement) override;
  void CreateBanner(const AdBanner& banner) override;
  void ShowBanner() override;
  void HideBanner() override;
  float BannerHeight() const override;

 private:
  void EndLoad(const AdUnit& unit, const Outcome<std::string>& end);
  void EndShow(const AdUnit& unit, const Outcome<std::string>& end);
  void ReportRevenue(const AdUnit& unit, const std::string& placement);

  ServiceCalls& _calls;
  const Screen& _screen;
  bool _isInitialized = false;
  std::vector<std::function<void()>> _endedBeforeStart;
  std::set<std::string> _loading;
  std::set<std::string> _ready;
  bool _isShowing = false;
  AdBanner _banner;
  bool _isBannerWanted = false;
  bool _isBannerThere = false;
};

}  // namespace Engine
