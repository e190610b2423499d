#include "Engine/Services/Local/LocalAds.h"

#include <cstdlib>

namespace Engine {
namespace {

// In units of which a phone's width has 360.
constexpr float BannerUnits = 50;

}  // namespace

void LocalAds::Start(const std::string& key, const std::string& userId) {
  _calls.Begin("AdMediation.Start", {{"key", key}, {"userId", userId}}, [this](const auto&) {
    _isInitialized = true;
    Initialized.Publish();
    for (const std::function<void()>& end : std::exchange(_endedBeforeStart, {})) end();
  });
}

void LocalAds::Load(const AdUnit& unit) {
  const ServiceCalls::Parameters parameters = {{"unit", unit.Id}, {"format", EnumName(unit.Format)}};
  if (!_loading.insert(unit.Id).second) return _calls.Note("AdMediation.Load", parameters);
  _calls.Begin("AdMediation.Load", parameters, [this, unit](const Outcome<std::string>& end) {
    if (_isInitialized) return EndLoad(unit, end);
    _endedBeforeStart.push_back([this, unit, end] { EndLoad(unit, end); });
  });
}

void LocalAds::EndLoad(const AdUnit& unit, const Outcome<std::string>& end) {
  _loading.erase(unit.Id);
  if (!end) return LoadFailed.Publish(unit, end.Error);
  _ready.insert(unit.Id);
  Loaded.Publish(unit);
}

bool LocalAds::IsReady(const AdUnit& unit) const {
  return _ready.contains(unit.Id) && _calls.Ask("AdMediation.IsReady", unit.Id);
}

void LocalAds::Show(const AdUnit& unit, const std::string& placement) {
  const ServiceCalls::Parameters parameters = {
      {"unit", unit.Id}, {"placement", placement}, {"format", EnumName(unit.Format)}};
  if (_isShowing || !IsReady(unit)) {
    _calls.Note("AdMediation.Show", parameters);
    const char* const error = _isShowing ? "Another ad is on the screen" : "There is no ad to show";
    return _calls.GetMainThread().Post([this, unit, error] { DisplayFailed.Publish(unit, error); });
  }
  _isShowing = true;
  _ready.erase(unit.Id);
  ReportRevenue(unit, placement);
  _calls.Begin("AdMediation.Display", {{"unit", unit.Id}}, [this, unit](const Outcome<std::string>& end) {
    if (end && _isShowing) Displayed.Publish(unit);
  });
  _calls.Begin("AdMediation.Show", parameters,
               [this, unit](const Outcome<std::string>& end) { EndShow(unit, end); });
}

void LocalAds::EndShow(const AdUnit& unit, const Outcome<std::string>& end) {
  _isShowing = false;
  if (!end && !end.IsCancelled) return DisplayFailed.Publish(unit, end.Error);
  if (end && unit.Format == AdFormat::Rewarded) RewardReceived.Publish({"Reward", 1});
  Hidden.Publish(unit);
}

void LocalAds::ReportRevenue(const AdUnit& unit, const std::string& placement) {
  const std::optional<std::string> count = _calls.Ask("AdMediation.Revenue", unit.Id);
  if (!count) return;
  for (int i = std::max(std::atoi(count->c_str()), 1); i > 0; --i) {
    const AdRevenue revenue{unit, "LocalNetwork", placement, 0.0125};
    _calls.GetMainThread().Post([this, revenue] { RevenuePaid.Publish(revenue); });
  }
}

void LocalAds::CreateBanner(const AdBanner& banner) {
  _banner = banner;
  JsonValue::Object more;
  for (const auto& [name, value] : banner.Parameters) more.emplace_back(name, value);
  _calls.Note("AdMediation.CreateBanner",
              {{"unit", banner.Unit}, {"placement", banner.Placement}, {"parameters", more}});
}

void LocalAds::ShowBanner() {
  if (_banner.Unit.empty()) return;
  _isBannerWanted = true;
  _calls.Begin("AdMediation.ShowBanner", {{"unit", _banner.Unit}}, [this](const auto&) {
    if (!_isBannerWanted || _isBannerThere) return;
    _isBannerThere = true;
    ReportRevenue({_banner.Unit, AdFormat::Banner}, _banner.Placement);
  });
}

void LocalAds::HideBanner() {
  _isBannerWanted = _isBannerThere = false;
  _calls.Note("AdMediation.HideBanner", {{"unit", _banner.Unit}});
}

float LocalAds::BannerHeight() const {
  return _isBannerThere ? BannerUnits * _screen.Density() : 0;
}

}  // namespace Engine
