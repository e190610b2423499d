#pragma once

#include <string>

#include "Engine/Core/Color.h"
#include "Engine/Core/OrderedMap.h"
#include "Engine/Core/Signal.h"
#include "Engine/Records/Enum.h"

namespace Engine {

DESCRIBED_ENUM(AdFormat, Interstitial, Rewarded, Banner);

// A place for ads, as the ad networks know it.
struct AdUnit {
  std::string Id;
  AdFormat Format = AdFormat::Interstitial;

  bool operator==(const AdUnit&) const = default;
};

struct AdReward {
  std::string Label;
  int Amount = 0;
};

struct AdRevenue {
  AdUnit Unit;
  std::string Network;
  std::string Placement;
  double UsDollars = 0;
};

struct AdBanner {
  std::string Unit;
  std::string Placement;
  Color Background;
  OrderedMap<std::string, std::string> Parameters;
};

// Brings ads from whichever network pays best. Everything is told on the main thread and never inside a call.
class AdMediation {
 public:
  virtual ~AdMediation() = default;

  // To be called once. `Initialized` follows in any case, also without a connection.
  virtual void Start(const std::string& key, const std::string& userId) = 0;

  // May be called before the start; no load ends before `Initialized`. Each unit has one load at a time:
  // further calls join it, and all of them get one notice. After `LoadFailed` the game asks again in the next
  // frame, so wait before you tell it.
  virtual void Load(const AdUnit& unit) = 0;
  virtual bool IsReady(const AdUnit& unit) const = 0;
  // `Displayed` tells that the ad is on the screen, and `Hidden` that it has gone. When there is nothing to
  // show, or another ad is on its way or on the screen, only `DisplayFailed` comes. A rewarded ad that was
  // watched to its end brings `RewardReceived` before `Hidden`, which has to wait for a network that rewards
  // late. All this is told before the next ad is `Displayed`.
  //
  // An ad takes all touches. One that reaches the game shows that the ad has gone, also without `Hidden`.
  virtual void Show(const AdUnit& unit, const std::string& placement) = 0;

  // At the bottom centre of the screen, hidden at first. Before this, there is nothing to show.
  virtual void CreateBanner(const AdBanner& banner) = 0;
  virtual void ShowBanner() = 0;
  virtual void HideBanner() = 0;
  // In pixels of the screen. 0 while it is hidden, and for some frames after it was asked for.
  virtual float BannerHeight() const = 0;

  Signal<> Initialized{"Ads initialized"};
  Signal<AdUnit> Loaded{"Ad loaded"};
  Signal<AdUnit, std::string> LoadFailed{"Ad load failed"};
  Signal<AdUnit> Displayed{"Ad displayed"};
  Signal<AdReward> RewardReceived{"Ad reward"};
  Signal<AdUnit> Hidden{"Ad hidden"};
  Signal<AdUnit, std::string> DisplayFailed{"Ad display failed"};
  Signal<AdRevenue> RevenuePaid{"Ad revenue"};
};

}  // namespace Engine
